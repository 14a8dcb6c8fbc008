#pragma once
/// Everything about the player's superheroes but their house: who there is, who lives in a room, and who looks after an
/// egg. Its operations tell the player how they have ended, and are true when the server has done what was asked.
///
///     const bool isStarted = co_await ShHouseManager::instance()->RequestToStartNewBreeding("chi", "hlr", "GEN_1_A");
///
/// A pair has to be fed once a day. When it was fed on enough days, its egg can be hatched.

#include <map>
#include <string>
#include <vector>

#include "core/Latest.h"
#include "engine/scene/Singletons.h"
#include "engine/text/DateTime.h"
#include "server/Orders.h"
#include "server/records/Superhero.h"
#include "session/LoadGameData.h"

namespace harvale {

class ShHouseManager : public SingletonMono<ShHouseManager> {
    HARVALE_COMPONENT(ShHouseManager)
public:
    static constexpr const char* GEN_1A_TYPE = "GEN_1_A";
    static constexpr const char* GEN_1B_TYPE = "GEN_1_B";

    struct ShData {
        std::string shId;     ///< of the asset
        std::string genType;  ///< AssetIds::GEN_0...
        bool isMale = false;
        int breedingCount = 0;      ///< eggs that they look after
        int activeInRoomCount = 0;  ///< of them in rooms
    };
    /// In the order of the catalogue. Those without a generation are left out.
    const std::vector<ShData>& GetShTypes() const { return shDatas; }
    std::vector<ShData> GetGen0MaleShList() const { return Gen0(true); }
    std::vector<ShData> GetGen0FemaleShList() const { return Gen0(false); }
    int GetActiveShCount() const;  ///< how many live in rooms
    int GetActiveBreedingShCount() const;
    int RunningBreedings(const std::string& shId) const;
    /// The heroes, or how many of them breed or have rooms.
    Event<> onHeroesChanged;

    // --- Powers ---

    /// False when nobody could use them; the player is told why.
    bool CanSwitchPower(bool isOn) const;

    // --- Breeding (Breeding.cpp) ---

    /// Running, ready and hatched ones, as the server lists them.
    const std::vector<Breedings>& GetBreedings() const { return activeBreedingsList; }
    const Breedings* FindBreeding(int breedingId) const;
    Event<> onBreedingsChanged;

    /// Feed that an egg of that generation takes each day; 0 while the server has not told.
    double GetRequiredFeed(const std::string& genType) const;
    Task<bool> GetBreedFeedConfig();
    /// Asks the server unless it has told already. False when it doesn't tell.
    Task<bool> KnowBreedFeed();
    Task<bool> GetListOfBreedings();
    /// For whatever is done to eggs. A doubt also begins with the farm, with the last meal and with a hatch: only the
    /// list tells what follows.
    Orders orders{*this, [this] { return LoadWhatTells(); },
                  "The eggs are up to date again: look at them before you try again.",
                  LoadGameData::UnclearAmong("eggs")};
    /// `feed` is what the player will give each day; 0 stands for what the generation takes. That it has begun is the
    /// caller's to tell. Without an answer it may have: then the player shall look at his eggs.
    Task<Response> RequestToStartNewBreeding(std::string maleAssetId, std::string femaleAssetId, std::string generation,
                                             double feed = 0);
    Task<bool> FeedForCurrentBreeding(int breedingId);
    Task<bool> CallBreedingAcknowledgement(int breedingId);
    /// Says nothing to the player. Its outcome is `FedAt`.
    Task<Response> GetBreedingFeedHistory(int breedingId);
    /// Each of its meals that the game knows.
    const std::vector<DateTime>& FedAt(int breedingId) const;
    /// Once a day, by the server's calendar.
    bool CanBeFedToday(const Breedings& breeding) const;

protected:
    void OnStart() override;

private:
    void LoadShData();
    void CountAnew();
    std::vector<ShData> Gen0(bool isMale) const;
    Task<bool> LoadBreedings();
    Task<bool> LoadWhatTells();
    void TellOfBreedings();
    void TakeEgg(Breedings started, const std::string& maleAssetId, const std::string& femaleAssetId);
    void TakeMeal(int breedingId, const BreedingFeedings& meal);

    std::vector<ShData> shDatas;
    std::vector<Breedings> activeBreedingsList;
    bool hasList = false;
    Latest lists{*this};
    std::map<int, std::vector<DateTime>> meals;  // by breeding
    double gen1A_BreedFeedAmount = 0, gen1B_BreedFeedAmount = 0;
};

}  // namespace harvale
