#pragma once
/// Makes accounts, and the farms that they start with.

#include <string>

#include "localserver/game/Player.h"

namespace localserver {

struct AccountData {
    std::string email;
    std::string password;  ///< "" for neighbours who never sign in
    std::string firstName;
    std::string lastName;
    std::string country;
    std::string referredBy;  ///< the uid of the friend who invited the player
};

/// Makes an account without a farm and goods. The e-mail must be free.
Player MakeAccount(World& world, const AccountData& data);

/// Fills an account from a farm file (see data/sunny_acre.json): balances, placed objects, crops and all that is
/// under way.
void SetUpFarm(World& world, Player& player, const Json& farm);

/// True for players whose farms were there from the start, except the server's own player.
bool IsNeighbour(int64_t player);

/// Makes the neighbours' farms and the account that the game starts with, when the database is still empty. Adds to an
/// older database what is new since.
void SetUpWorld(World& world, const Json& ownFarm);

}  // namespace localserver
