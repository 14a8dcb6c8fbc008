#include "notify_analytics/nudges/NudgeChecks.h"

#include "core/HV_Timer.h"
#include "core/PopupPanel.h"
#include "crops_animals/sheds/ShedNeeds.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "farm/avatar/AvatarTask.h"
#include "notify_analytics/nudges/FarmChecks.h"
#include "notify_analytics/nudges/InAppComsConst.h"
#include "server/records/Account.h"
#include "server/records/Animals.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

using Keys = InAppComsConst;

constexpr int minutesOfDay = 24 * 60;
constexpr int minutesOfFirstDays = 73 * 60;

// --- What the device remembers ---------------------------------------------------------------------------------------

int Count(const char* key) {
    return Services::Settings().GetInteger(key);
}
void Remember(const char* key, int count = 1) {
    Services::Settings().SetInteger(key, count);
    Services::Settings().Save();
}
void CountUp(const char* key) {
    Remember(key, Count(key) + 1);
}

bool IsToday(const char* dateKey) {
    const DateTime stored = DateTime::Parse(Services::Settings().GetText(dateKey));
    return stored.StartOfDay() == HV_Timer::instance()->GetCurrentTime().StartOfDay();
}
bool IsWeekday(int day) {
    return HV_Timer::instance()->GetCurrentTime().Weekday() == day;
}

// --- Notices ---------------------------------------------------------------------------------------------------------

/// Condition under which a notice has lost its reason and disappears. None for notices that only the player removes.
std::function<bool()> EndOf(PopupActionType type) {
    if (type == PopupActionType::FEED) return [] { return !AreAnimalsHungry(); };
    if (type == PopupActionType::GROW) return IsCropsGrowing;
    if (type == PopupActionType::GRIND) return IsFeedAvailable;
    return {};
}

void ShowCard(PopupActionType type) {
    PopupPanel::instance()->ShowDialogue({.actionType = type, .isOver = EndOf(type)});
}

void ShowNotice(const char* title, const std::string& message, PopupActionType type, const char* asset = "") {
    PopupPanel::instance()->AddPopupMessageToQueue({.message = message,
                                                    .messageType = PopupMessageType::WARNING,
                                                    .title = title,
                                                    .isActionRequired = true,
                                                    .actionType = type,
                                                    .asset = asset,
                                                    .isOver = EndOf(type)});
}

// --- The checks ------------------------------------------------------------------------------------------------------

void SuggestConversion(bool) {
    if (AccountAgeInMinutes() < 2 * minutesOfDay) return;
    ShowCard(PopupActionType::CONVERT);
    Remember(Keys::EXTRACTS_TO_GC);
}

void PointToGuide(bool) {
    if (IsAnyActiveTasks()) return;
    ShowNotice("STUCK ON YOUR FARM?",
               "The 'How To Play' section has all the info you need. Browse through and kickstart your game. Visit "
               "now!",
               PopupActionType::VIEW, "GuideBook");
    CountUp(Keys::GUIDE_BOOK_VIEW_COUNT);
}

void SuggestGrinding(bool) {
    if (IsFeedAvailable() || Count(Keys::GRIND_CROPS_DIALOGUE_COUNT) > 2) return;
    ShowCard(PopupActionType::GRIND);
    CountUp(Keys::GRIND_CROPS_DIALOGUE_COUNT);
}

void RemindOfFeeding(bool isNewPlayer) {
    if (!AreAnimalsHungry()) return;
    if (isNewPlayer && Count(Keys::ANIMAL_FED_DIALOGUE_COUNT) < 2) {
        ShowCard(PopupActionType::FEED);
        CountUp(Keys::ANIMAL_FED_DIALOGUE_COUNT);
    } else if (Count(Keys::ANIMAL_FED_POPUP_COUNT) <= 0) {
        ShowNotice("YOUR ANIMALS ARE HUNGRY!", "Animals lose health if they are not fed daily. Feed them now!",
                   PopupActionType::FEED);
        CountUp(Keys::ANIMAL_FED_POPUP_COUNT);
    }
}

void OfferAssets(bool) {
    const bool isActive = Count(Keys::HARVEST_DONE_IN_72HRS) > 0 && Count(Keys::FEEDING_DONE_IN_72HRS) > 0;
    if (AccountAgeInMinutes() < minutesOfFirstDays || !isActive) return;
    ShowNotice("GIDDY UP FARMER!", "You're doing great!\nBuy more assets for your farm and get more daily returns",
               PopupActionType::BUY, "Store");
    CountUp(Keys::BUY_MORE_ASSETS_POPUP);
}

/// Days since the first call, whose date it stores: the land was idle then, too.
int DaysSinceFirstLook() {
    SettingsStore& settings = Services::Settings();
    if (!settings.Has(Keys::GROW_CROPS_LAST_DATE)) {
        settings.SetText(Keys::GROW_CROPS_LAST_DATE, HV_Timer::instance()->GetCurrentTime().Text());
    }
    return HV_Timer::instance()->GetCurrentTimeDiffInDays(settings.GetText(Keys::GROW_CROPS_LAST_DATE));
}

void RemindOfIdleLand(bool isNewPlayer) {
    if (IsCropsGrowing()) return;
    if (isNewPlayer && Count(Keys::GROW_CROPS_DIALOGUE_COUNT) < 2) {
        ShowCard(PopupActionType::GROW);
        CountUp(Keys::GROW_CROPS_DIALOGUE_COUNT);
    } else if (Count(Keys::GROW_CROPS_POPUP_COUNT) <= 0 && DaysSinceFirstLook() > 4) {
        ShowNotice("YOUR CROPLAND IS IDLE! ", "Plant a fresh set of crops now to make the most of your crop land.",
                   PopupActionType::GROW);
        CountUp(Keys::GROW_CROPS_POPUP_COUNT);
    }
}

constexpr int thursday = 4, saturday = 6;

void TellOfSundays(bool) {
    ShowNotice("A FRIENDLY REMINDER!",
               "Did you know animals eat fruit feed on Sundays! Visit your barn today to check stocks.",
               PopupActionType::BARN);
    Remember(Keys::FRUIT_FEED_CHECK_ON_THU);
}

bool HasNoFruits() {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    return catalogue->GetAvailableBal(AssetIds::APPLE_FRUIT) <= 0 &&
           catalogue->GetAvailableBal(AssetIds::BANANA_FRUIT) <= 0 &&
           catalogue->GetAvailableBal(AssetIds::ORANGE_FRUIT) <= 0;
}

/// Reminds the player of the fruit feed that animals eat on Sundays, however much feed he has.
void PrepareSunday(bool) {
    if (!HasNoFruits())
        PopupPanel::instance()->ShowDialogue({.actionType = PopupActionType::GRIND, .isOver = HasNoFruits});
    else
        ShowNotice("TRING TRING!", "Reminder: Your animals will eat Fruit feed tomorrow. Stock up!",
                   PopupActionType::BUY, AssetIds::FRUIT_FEED);
    Remember(Keys::FRUIT_FEED_CHECK_ON_SAT);
}

/// Key of the invitation offer that is due, or null. One comes 3 days after the account was made, another after 15.
const char* DueInvitation() {
    const int days = AccountAgeInMinutes() / minutesOfDay;
    if (days > 14 && Count(Keys::REFERRAL_POPUP_2) == 0) return Keys::REFERRAL_POPUP_2;
    return days > 2 && Count(Keys::REFERRAL_POPUP_1) == 0 ? Keys::REFERRAL_POPUP_1 : nullptr;
}

void OfferInvitations(bool) {
    const char* key = DueInvitation();
    if (!key) return;
    ShowNotice("Invite your friends!", AllAssetsData::instance()->launchData->settings.referral_details.content,
               PopupActionType::INVITE);
    Remember(key);
}

}  // namespace

bool IsAnyActiveTasks() {
    return AvatarTask::exists() && AvatarTask::instance()->avatarIsBusy;
}

int AccountAgeInMinutes() {
    const Shared<UserProfile> profile = LoadGameData::instance()->GetUserProfile();
    return profile ? HV_Timer::instance()->GetCurrentTimeDiffInMin(profile->created_at) : 0;
}

// clang-format off
const NudgeCheck noActivity{[] { return Count(Keys::GUIDE_BOOK_VIEW_COUNT) <= 0; }, 60, PointToGuide};
const NudgeCheck hungryAnimals{[] { return !IsToday(Keys::ANIMAL_FED_DATE); }, 100, RemindOfFeeding, true};

const std::vector<NudgeCheck> checksForNewPlayers{
    {[] { return Count(Keys::EXTRACTS_TO_GC) == 0; }, 0, SuggestConversion},
    {[] { return !IsToday(Keys::GRIND_CROPS_DATE) && !IsFeedAvailable(); }, 180, SuggestGrinding},
};

const std::vector<NudgeCheck> checksForAll{
    {[] { return Count(Keys::BUY_MORE_ASSETS_POPUP) <= 0; }, 20, OfferAssets},
    {[] { return !IsToday(Keys::GROW_CROPS_DATE) && !IsCropsGrowing(); }, 150, RemindOfIdleLand, true},
    {[] { return Count(Keys::FRUIT_FEED_CHECK_ON_THU) <= 0 && IsWeekday(thursday); }, 200, TellOfSundays, true},
    {[] { return Count(Keys::FRUIT_FEED_CHECK_ON_SAT) <= 0 && IsWeekday(saturday); }, 200, PrepareSunday, true},
    {[] { return DueInvitation() != nullptr; }, 250, OfferInvitations, true},
};
// clang-format on

// --- At once ---------------------------------------------------------------------------------------------------------

void PlacedAssetOnLand(const AssetInfo& placed) {
    for (const char* silent :
         {AssetIds::CROP_LAND_1X1_T, AssetIds::SMALL_CROP_LAND, AssetIds::SMALL_WELL, AssetIds::APPLE_TREE}) {
        if (placed.id == silent) return;
    }
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(placed.id);
    const bool isTree = asset && asset->category == AssetIds::TREE;
    const char* key = placed.type == AssetType::storageStructure ? Keys::PLACING_UTILITY_ASSET_ON_LAND
                      : placed.type != AssetType::Crop           ? nullptr
                      : isTree                                   ? Keys::PLACING_TREECROP_ASSET_ON_LAND
                                                                 : Keys::PLACING_LANDCROP_ASSET_ON_LAND;
    if (!key || Count(key) > 0) return;
    if (isTree && Count(Keys::PLACING_LANDCROP_ASSET_ON_LAND) == 0) return;
    ShowNotice(
        "A FRIENDLY REMINDER!",
        "Assets get locked when you place them on your farm, \nIf you wish to trade them, just send them back to "
        "your barn.",
        PopupActionType::INFO);
    Remember(key);
}

void GotSomeGc() {
    constexpr int muchHvx = 25;
    if (WholeAvailable(AssetIds::HVX) < muchHvx || Count(Keys::ENOUGH_GC_VALUE) >= muchHvx) return;
    Remember(Keys::ENOUGH_GC_VALUE, muchHvx);
    ShowNotice("", "Wow!! You've collected a lot of HVX, sell it for some TRX! ", PopupActionType::SELL, AssetIds::HVX);
}

void AnimalHealthFeedPopup() {
    const bool isAnyWeak = std::ranges::any_of(*AllAssetsData::instance()->animalHealths,
                                               [](const AnimalHealth& animal) { return animal.health < lowHealth; });
    if (!isAnyWeak || Count(Keys::ANIMAL_HEALTH_FEED_POPUP) > 0) return;
    CountUp(Keys::ANIMAL_HEALTH_FEED_POPUP);
    ShowNotice("A FRIENDLY REMINDER!",
               "Animals loose health if you miss feeding them regularly. They stop producing extracts if their health "
               "is below 80%.",
               PopupActionType::LEARN, "AnimalHealth");
}

void SetTrigetToBuyMoreAssetsPopup(bool isFeeding) {
    const int age = AccountAgeInMinutes();
    if (age < minutesOfFirstDays)
        Remember(isFeeding ? Keys::FEEDING_DONE_IN_72HRS : Keys::HARVEST_DONE_IN_72HRS);
    else if (age >= 20 * minutesOfDay)
        Remember(isFeeding ? Keys::FEEDING_DONE_AFTER_20DAYS : Keys::HARVEST_DONE_AFTER_20DAYS);
}

}  // namespace harvale
