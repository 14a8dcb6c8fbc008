#pragma once
/// Texts about an offer to restore an animal's health, and whether the player can pay it.

#include <string>

#include "engine/text/Decimal.h"
#include "server/Response.h"
#include "server/records/Animals.h"

namespace harvale {

/// "Sparky"
std::string NameOf(const RestoreAnimalUniqueData& offer);
/// Price for all animals of that kind, in HVX.
Decimal CostOf(const RestoreAnimalUniqueData& offer);
std::string CostText(const RestoreAnimalUniqueData& offer);
/// Compares the exact price, not the rounded one of `CostText`.
bool CanPay(const RestoreAnimalUniqueData& offer);
std::string SuccessText(const RestoreAnimalUniqueData& offer);
/// Tells the player that the request has failed. Has its own texts for a lost reply and for missing HVX, else shows the
/// server's message.
void TellFailure(const Response& reply, const RestoreAnimalUniqueData& offer);

}  // namespace harvale
