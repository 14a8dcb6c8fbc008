#pragma once
/// Makes accounts, and the farms that they start with.

#include <string>

#include "localserver/game/Player.h"

namespace localserver {

struct AccountData {
    std::string email;
    std::string password;  ///< "" for neighbours, who never sign in
    std::string firstName;
    std::string lastName;
    std::string country;
    std::string referredBy;  ///< the uid of the friend who invited the player
};

/// The e-mail must be free. The account has neither farm nor goods yet.
Player MakeAccount(World& world, const AccountData& data);

/// Fills an account from a farm file (see data/sunny_acre.json): balances, placed objects, crops and all that is
/// under way.
void SettleFarm(World& world, Player& player, const Json& farm);

/// Whether it is one of the farms that were there from the start, beside the player's own.
bool IsNeighbour(int64_t player);

/// The neighbours' farms and the account that the game starts with, when the database is still empty. An older database
/// gets what has been added since.
void SettleWorld(World& world, const Json& ownFarm);

}  // namespace localserver
