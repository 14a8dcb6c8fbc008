// Changes that the game makes to the loaded data itself, and the regular reloads.

#include "core/HV_Timer.h"
#include "core/PlatformMaintenancePanel.h"
#include "core/constants/FeatureIdConst.h"
#include "core/ports/Features.h"
#include "core/ports/ShownFarm.h"
#include "engine/host/Services.h"
#include "engine/text/Decimal.h"
#include "server/records/Account.h"
#include "server/records/Animals.h"
#include "server/records/Farm.h"
#include "server/records/LaunchData.h"
#include "server/records/Referral.h"
#include "server/records/Wallet.h"
#include "session/AllAssetsData.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

template <class T>
void Replace(Cached<T>& cached, const T& next) {
    if (!cached.value) cached.value = Shared<T>::Make();
    *cached.value = next;
    cached.isLoaded = true;
}

void Scale(std::vector<FeedData>& takes, float difficulty) {
    for (FeedData& feed : takes) feed.count = feed.count * Decimal(difficulty);
}

HV_PlayerSettings* FindOnboardingLevel(std::vector<HV_PlayerSettings>& settings) {
    return FindBy(settings, &HV_PlayerSettings::name, LoadGameData::ONBOARDING_LEVEL);
}

/// False on the practice farm, which has balances of its own.
bool AreBalancesShown() {
    return *shownFarm != FarmType::ROSE_FARM;
}

bool IsOnHere(const FeatureStatusConfig& feature) {
    switch (Services::Options().platform) {
        case PlatformKind::Android:
            return feature.android;
        case PlatformKind::Ios:
            return feature.ios;
        default:
            return feature.webgl;
    }
}

void NameInNotice(const FeatureStatusConfig& feature) {
    const std::string& id = feature.featureId;
    if (id == FeatureIdConst::FEATURE_FISHING_GAME || id == FeatureIdConst::FEATURE_FISHING_TOURNAMENT) {
        lakePort.nameFishingFeature(feature.featureName);
    } else if (PlatformMaintenancePanel::exists()) {
        PlatformMaintenancePanel::instance()->UpdatePopupHeaderWithFeatureName(feature.featureName);
    }
}

/// True when a shed with animals has no known feeding: superheroes or another device may have fed it since.
bool IsAnyShedHungry() {
    if (shownFarm != FarmType::PLAYER_FARM) return false;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    return std::ranges::any_of(*catalogue->animalSheds, [&](const AnimalShed& shed) {
        return !catalogue->GetAnimalFeedData(shed.id) && !catalogue->GetAssetsDataInShed(shed.id).empty();
    });
}

}  // namespace

void LoadGameData::UpdateUserProfile(const UserProfile& profile) {
    Replace(userProfile, profile);
}

void LoadGameData::SetUserProfile(const std::string& firstName, const std::string& lastName) {
    if (!userProfile.value || userProfile.value->profiles.empty()) return;
    Profile& profile = userProfile.value->profiles.front();
    profile.first_name = firstName;
    profile.last_name = lastName;
}

void LoadGameData::SetFarm(const Farm& next) {
    Replace(farm, next);
    onFarmSet->Raise();
}

void LoadGameData::UpdateObjPositionsList(const ObjPosition& position) {
    AllAssetsData::instance()->UpdateObjectPositions(position);
}
void LoadGameData::RemoveObjPositionInList(int positionId) {
    AllAssetsData::instance()->RemoveObjectPosition(positionId);
}
void LoadGameData::AddLandCrops(const LandCrop& crop) {
    AllAssetsData::instance()->AddLandCrops(crop);
}
void LoadGameData::AddTreeCrops(const TreeCrop& crop) {
    AllAssetsData::instance()->AddTreeCrops(crop);
}
void LoadGameData::AddAnimalFeedData(const AnimalFeed& feed) {
    AllAssetsData::instance()->AddAnimalFeedData(feed);
}

void LoadGameData::AddWalletAddress(const WalletAddress& address) {
    PutLast(*walletAddress, &WalletAddress::currency, address);
}

AssetBalance* LoadGameData::FindBalance(std::vector<AssetBalance>& balances, const std::string& assetId) {
    const auto found = std::find_if(balances.begin(), balances.end(),
                                    [&](const AssetBalance& balance) { return balance.asset.id == assetId; });
    return found == balances.end() ? nullptr : &*found;
}

void LoadGameData::UpdateAssetsData(const std::string& assetId, double balance, double locked) {
    latestUpdates[assetId] = ++balanceUpdates;
    if (AssetBalance* known = FindBalance(*assets.value, assetId)) {
        known->balance = balance;
        known->locked = locked;
    } else if (const Asset* asset = FindBy(*gameAssets.value, &Asset::id, assetId)) {
        assets.value->push_back({.balance = balance, .locked = locked, .asset = *asset});
    }
    if (AreBalancesShown()) AllAssetsData::instance()->updateAssetBalance(assetId, balance, locked);
}

void LoadGameData::UpdateOnboardingValueInPlayerSettings(const std::string& value) {
    if (HV_PlayerSettings* level = FindOnboardingLevel(*playerSettingsList.value)) level->value = value;
}

void LoadGameData::UpdateTheDateOfCompletionOfOnboarding(const std::string& completedTime) {
    if (HV_PlayerSettings* level = FindOnboardingLevel(*playerSettingsList.value)) level->updatedAt = completedTime;
}

void LoadGameData::UpdateAnimalTakesWithDificulty(bool useDifficulty) {
    if (!launchData.value) return;
    for (FeedConfig& animal : launchData.value->feedConfigNew) {
        animal.takesWithDifficulty = animal.takes;
        if (!useDifficulty) continue;
        Scale(animal.takesWithDifficulty.sun, animal.netWorkDifficulty);
        Scale(animal.takesWithDifficulty.other, animal.netWorkDifficulty);
    }
}

bool LoadGameData::IsFeatureEnabledForCurrentPlatform(const std::string& featureId) {
    const SharedList<FeatureStatusConfig> features = GetFeatureStatus();
    const FeatureStatusConfig* feature = FindBy(*features, &FeatureStatusConfig::featureId, featureId);
    NameInNotice(feature ? *feature : FeatureStatusConfig{.featureId = featureId, .featureName = "This"});
    return feature && IsOnHere(*feature);
}

// --- Balances --------------------------------------------------------------------------------------------------------

Task<bool> LoadGameData::LoadBalances() {
    const bool isLoaded = co_await LoadAssets();
    if (isLoaded && AreBalancesShown()) AllAssetsData::instance()->UpdateAssetBalData(*assets.value);
    co_return isLoaded;
}

Task<bool> LoadGameData::ReloadAssetsBalance(Task<bool> lists) {
    const bool haveBalancesCome = co_await ReloadAssetsBalance();
    const bool haveListsCome = co_await lists;
    co_return (haveBalancesCome && haveListsCome);
}

std::shared_ptr<UnclearOrders> LoadGameData::UnclearAmong(const std::string& kind) {
    const auto none = std::make_shared<UnclearOrders>();
    return exists() ? instance()->unclearOrders.try_emplace(kind, none).first->second : none;
}

void LoadGameData::RefreshGameData() {
    if (Scheduler::Get().IsRunning(balanceRefresh)) return;
    balanceRefresh = StartRoutine(RefreshBalances());
    StartRoutine(RefreshFeedings());
    StartRoutine(RefreshAnimals());
}

Routine LoadGameData::RefreshBalances() {
    for (;;) {
        co_await Seconds(60);
        co_await ReloadAssetsBalance();
        const auto lists = inDoubt;
        for (const auto& [list, load] : lists) {
            if (list != FarmList::Feedings) co_await Renew(list);
        }
    }
}

// --- What may be old -------------------------------------------------------------------------------------------------

/// Reloads the feedings while the list is in doubt or animals may be hungry: the server decides whether they are, and
/// others may have fed them.
Routine LoadGameData::RefreshFeedings() {
    for (int seconds = 1;; ++seconds) {
        co_await Seconds(1);
        const bool mayBeFed = seconds % 60 == 0 && IsAnyShedHungry();
        if (!mayBeFed && !IsInDoubt(FarmList::Feedings) && !MayAnimalsBeHungry()) continue;
        const bool isKnown = co_await Renew(FarmList::Feedings);
        if (!isKnown || MayAnimalsBeHungry()) co_await Seconds(60);
    }
}

/// Reloads health and grazing every hour, as both change by themselves. After a long absence, reloads them at once.
Routine LoadGameData::RefreshAnimals() {
    DateTime askedAt = HV_Timer::instance()->GetCurrentTime();
    for (;;) {
        co_await Seconds(1);
        const DateTime now = HV_Timer::instance()->GetCurrentTime();
        if (now < askedAt.AddHours(1)) continue;
        askedAt = now;
        co_await Renew(FarmList::Healths);
        co_await Renew(FarmList::Grazing);
    }
}

bool LoadGameData::MayAnimalsBeHungry() const {
    return std::ranges::any_of(*animalFeeds.value, [](const AnimalFeed& feed) {
        return HV_Timer::instance()->GetCurrentTimeDiffInMin(feed.createdAt) >= MINUTES_BETWEEN_FEEDINGS;
    });
}

LoadGameData::Load LoadGameData::LoadOf(FarmList list) {
    switch (list) {
        case FarmList::Positions:
            return &LoadGameData::LoadObjectsPosition;
        case FarmList::LandCrops:
            return &LoadGameData::LoadLandCropList;
        case FarmList::TreeCrops:
            return &LoadGameData::LoadTreeCropList;
        case FarmList::Feedings:
            return &LoadGameData::LoadFeedsList;
        case FarmList::Grazing:
            return &LoadGameData::LoadAnimalFeedPauseList;
        case FarmList::Healths:
            return &LoadGameData::LoadAnimalHealths;
        default:
            return &LoadGameData::LoadShRooms;
    }
}

/// Reloads the list, and again as long as the player changes the farm during the request. Only the latest call takes
/// the list out of `inDoubt`: an earlier reply may not show the result of a later request whose own reply got lost.
Task<bool> LoadGameData::Renew(FarmList list) {
    int changes = 0, load = 0;
    do {
        changes = AllAssetsData::instance()->farmChanges;
        load = inDoubt[list] = ++renewals;
        const bool isLoaded = co_await (this->*LoadOf(list))();
        if (!isLoaded || !HasObject()) co_return false;
    } while (changes != AllAssetsData::instance()->farmChanges);
    std::erase_if(inDoubt, [load](const auto& doubt) { return doubt.second == load; });
    StartRoutine(RaiseRenewed(list));
    co_return true;
}

Routine LoadGameData::RaiseRenewed(FarmList list) {
    co_await NextFrame();
    if (list == FarmList::Positions) AllAssetsData::instance()->RebuildPlacedAssets();
    onRenewed.Raise(list);
}

}  // namespace harvale
