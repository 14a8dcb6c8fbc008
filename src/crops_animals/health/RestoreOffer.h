#pragma once
/// What is said of an offer to restore an animal's health, and whether the player can pay it.

#include <string>

#include "engine/text/Decimal.h"
#include "server/Response.h"
#include "server/records/Animals.h"

namespace harvale {

/// "Sparky"
std::string NameOf(const RestoreAnimalUniqueData& offer);
/// For all animals of that kind, in HVX.
Decimal CostOf(const RestoreAnimalUniqueData& offer);
std::string CostText(const RestoreAnimalUniqueData& offer);
/// The whole price counts, not the rounded one.
bool CanPay(const RestoreAnimalUniqueData& offer);
std::string SuccessText(const RestoreAnimalUniqueData& offer);
/// The player may have spent his HVX meanwhile, or paid without an answer. All else is told as the server says it.
void TellFailure(const Response& reply, const RestoreAnimalUniqueData& offer);

}  // namespace harvale
