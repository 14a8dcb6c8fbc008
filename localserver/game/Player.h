#pragma once
/// One player's part of the database: account, balances, and records of any kind (crops, positions, orders...).

#include <string>
#include <utility>
#include <vector>

#include "localserver/game/World.h"

namespace localserver {

/// What something costs or gives: asset ids with amounts.
using Amounts = std::vector<std::pair<std::string, double>>;

class Player {
public:
    Player(World& world, int64_t id) : world_(&world), id_(id) {}

    int64_t id() const { return id_; }
    /// True for the first player: the data files have his history from before the server's first start.
    bool HasPast() const { return id_ == firstPlayer; }

    std::string Uid() const;
    std::string Email() const;
    /// The account's details (name, country, referral code...) as one object.
    Json Account() const;
    void SaveAccount(const Json& details);

    double Available(const std::string& asset) const;
    double Total(const std::string& asset) const;
    /// Takes all amounts. When one is short, takes nothing and returns false.
    [[nodiscard]] bool Spend(const Amounts& costs);
    void Give(const Amounts& gains);
    void SetBalance(const std::string& asset, double available, double locked = 0);
    /// Moves an amount from available to locked, as for an asset that stands on the farm or is at work. False when too
    /// little is available.
    [[nodiscard]] bool Lock(const std::string& asset, double amount = 1);
    void Unlock(const std::string& asset, double amount = 1);
    /// A text such as "You need 5 Water, but have 2." for the first amount that is short; "" when none is.
    std::string WhatIsMissing(const Amounts& costs) const;

    /// All records of a kind, oldest first. Records carry "id" and "player" beside their own members.
    Json::List All(std::string_view kind) const;
    /// Null when the player has no such record.
    Json Find(std::string_view kind, int64_t id) const;
    /// The only record of a kind such as "farm"; null when there is none yet.
    Json Only(std::string_view kind) const;
    /// The first record whose member has that value.
    Json FindBy(std::string_view kind, std::string_view member, const Json& value) const;
    /// How many records have that value in `member`.
    int64_t CountBy(std::string_view kind, std::string_view member, int64_t value) const;
    Json Add(std::string_view kind, const Json& members);
    void Save(std::string_view kind, const Json& record);
    void Remove(std::string_view kind, int64_t id);

    /// Named numbers that count what the player has done.
    double Counter(const std::string& name) const;
    void Count(const std::string& name, double amount = 1);

    /// Gives the experience that the game's rules have for an action, for each unit of the asset.
    void Reward(const std::string& action, const std::string& asset, double amount = 1);

private:
    void PushBalance(const std::string& asset, double available, double locked);

    World* world_;
    int64_t id_;
};

/// The player's account as neighbours see it: without the mail address.
Json AsNeighbour(const Player& player);

/// A record without the members that only the server needs (their names begin with "_").
Json Shown(const Json& record);
Json::List Shown(const Json::List& records);

}  // namespace localserver
