#include "notify_analytics/nudges/Nudges.h"

#include <algorithm>

#include "core/HV_Timer.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/WebView.h"
#include "core/constants/PanelNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "crops_animals/sheds/ShedNeeds.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "farm/scene/GameManager.h"
#include "notify_analytics/nudges/FarmChecks.h"
#include "notify_analytics/nudges/InAppComsConst.h"
#include "notify_analytics/nudges/InAppComsHandler.h"
#include "server/records/Animals.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

constexpr const char *storeKey = "is_seed_available_for_next_day", *exchangeKey = "send_to_ex";

// --- When ------------------------------------------------------------------------------------------------------------

bool IsNew() {
    return InAppComsHandler::IsNewPlayer();
}

/// True for new players, unless `InAppComsHandler` will point to the same page, or has done so.
bool NeedsGuide() {
    return IsNew() && !InAppComsHandler::IsWaitingForIdlePlayer() &&
           Services::Settings().GetInteger(InAppComsConst::GUIDE_BOOK_VIEW_COUNT) == 0;
}

bool IsSomeAnimalWeak() {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    return std::ranges::any_of(*catalogue->animalHealths, [&](const AnimalHealth& animal) {
        return animal.health < lowHealth && catalogue->GetTotalBal(animal.asset) > 0 &&
               !catalogue->GetIsAnimalFeedPause(animal.asset);
    });
}

/// An offer of one more animal: its price in HVX, and the feed and water that must be left for it.
struct AnimalOffer {
    int shedId, feed, water, hvx;
};

std::function<bool()> CanKeepMore(AnimalOffer offer) {
    return [offer] {
        int feed = WholeAvailable(AssetIds::CORN_FEED) + WholeAvailable(AssetIds::CARROT_FEED) +
                   WholeAvailable(AssetIds::FRUIT_FEED);
        int water = WholeAvailable(AssetIds::WATER);
        for (const auto& [asset, amount] : GetRequiredFeed(offer.shedId)) {
            (asset == AssetIds::WATER ? water : feed) -= int(amount.ToDouble());
        }
        return feed > offer.feed && water > offer.water && WholeAvailable(AssetIds::HVX) > offer.hvx;
    };
}

std::function<bool()> LacksAndCanPay(const char* assetId, int hvx) {
    return [assetId, hvx] {
        const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
        const int owned = int(catalogue->GetAvailableBal(assetId)) + int(catalogue->GetLockedBal(assetId));
        return owned <= 0 && WholeAvailable(AssetIds::HVX) >= hvx;
    };
}

// --- Where its button leads ------------------------------------------------------------------------------------------

void Feed() {
    PopupPanel::instance()->FeedAction();
}

std::function<void()> OpenPanel(std::string_view panel) {
    return [panel] { PanelRegistry::Open(panel); };
}

std::function<void()> OpenMarketOf(const char* assetId) {
    return [assetId] { WebView::instance()->OpenAssetMarket(AllAssetsData::instance()->GetDefaultMarketId(assetId)); };
}

/// Searches only when the button is tapped: the farm may have changed since the nudge came.
std::function<void()> LookAt(Ref<GameObject> (*find)()) {
    return [find] {
        if (const Ref<GameObject> field = find())
            GameManager::instance()->FocusCameraPos(field->transform.Position(), true);
    };
}

std::vector<Nudge> MakeNudges() {
    const auto exists = [](Ref<GameObject> (*find)()) { return [find] { return IsNew() && find(); }; };
    // clang-format off
    return {
        {"onboarding", "Wondering what to do next on your farm?",
         "The 'How To Play' section has all the info you need. Browse through and kickstart your game.", "View Now",
         NeedsGuide, OpenPanel(PanelNames::HOW_TO_PLAY), nullptr, 0, "on_boarding_completed"},
        {"critical_animal_health_low", "Your animals have stopped producing!",
         "Some of your animals health is below 80% they will not produce extracts untill their health is restored.",
         "Okay", IsSomeAnimalWeak, Feed, "critical_animal_health_last_shown", 8, nullptr, "Know More"},
        {"new_player_animal_not_fed", "Your animals are hungry",
         "Feed them now to get exctracts and build your HVX portfolio.", "Feed Now",
         [] { return IsNew() && AreAnimalsHungry(); }, Feed, "animal_not_fed_ip_clast_shown", 2},
        {"new_player_cropland_empty", "YOUR CROPLAND IS IDLE!",
         "Plant a fresh set of crops now to make the most of your crop land.", "Grow Now", exists(IsCropLandEmpty),
         LookAt(IsCropLandEmpty), "np_cropland_empty_ip_last_shown", 2},
        {"new_player_cropland_ready_harvest", "Your crops are ready! ",
         "Harvest now and send them to the grinding mill to make feed.", "Harvest Now",
         exists(IsCropLandReadyForHarvest), LookAt(IsCropLandReadyForHarvest),
         "np_cropland_ready_harvest_ip_last_shown", 2},
        {"new_player_take_to_mill", "GRIND CROPS TO MAKE FOOD",
         "Hey, grind your idle harvested crops & fruits to make food for your animals", "Grind Now",
         [] { return IsNew() && IsCropsReadyForGrinding(); }, OpenPanel(PanelNames::FEED_MILL),
         "np_take_to_mill_ip_last_shown", 2},
        {"send_to_store_nudging", "Hey there!",
         "You are running out of seeds. Visit the store to purchase some seeds.", "Buy Now",
         [] { return !isSeedsAvailableForNextDay(); }, [] { WebView::instance()->OpenStorePage(); }, storeKey, 1},
        {"send_to_exchange_nudging", "Hey Farmer!",
         "Check out these assets that are trending in the market. Trade assets in Harvale exchange to grow your farming "
         "business!", "Trade Now", [] { return true; }, [] { WebView::instance()->OpenExchangePage(); }, exchangeKey, 1,
         NewInAppComsConst::IS_VISITED_EXCHANGE},
        {"send_to_exchange_hens_nuding", "Get an Eager!", "Boost your HVX production by getting an Eager for your farm!",
         "Visit Exchange", CanKeepMore({AssetIds::HEN_SHED_ID, 30, 30, 100}), OpenMarketOf(AssetIds::EAGGER),
         "send_to_ex_hen_last_shown", 8},
        {"send_to_exchange_horse_nudging", "Get a Zing!", "Boost your HVX production by getting a Zing for your farm!",
         "Visit Exchange", CanKeepMore({AssetIds::HORSE_SHED_ID, 40, 40, 500}), OpenMarketOf(AssetIds::ZING),
         "send_to_ex_horse_last_shown", 8},
        {"send_to_exchange_pig_nudging", "Get a Mud", "Boost your HVX production by getting a Mud for your farm!",
         "Visit Exchange", CanKeepMore({AssetIds::PIG_SHED_ID, 30, 30, 1000}), OpenMarketOf(AssetIds::MUD),
         "send_to_ex_pig_last_shown", 8},
        {"send_to_exchange_cow_nudging", "Get a Highland Cow",
         "Boost your HVX production by getting a Highland Cow for your farm!", "Visit Exchange",
         CanKeepMore({AssetIds::COW_SHED_ID, 40, 40, 500}), OpenMarketOf(AssetIds::HIGHLAND_COW),
         "send_to_ex_cow_last_shown", 8},
        {"send_to_exchange_goat_nudging", "Get a Black Shine",
         "Boost your HVX production by getting a Black Shine for your farm!", "Visit Exchange",
         CanKeepMore({AssetIds::GOAT_SHED_ID, 30, 30, 300}), OpenMarketOf(AssetIds::BLACK_SHINE),
         "send_to_ex_goat_last_shown", 8},
        {"send_to_exchange_spw_nudging", "Hey Farmer, turn eco friendly!", "Get a Solar Panel to generate power!",
         "Visit Exchange", LacksAndCanPay(AssetIds::SOLAR_PANEL_100W, 1500), OpenMarketOf(AssetIds::SOLAR_PANEL_100W),
         "send_to_ex_spw_last_shown", 8},
        {"send_to_exchange_well_nudging", "Be water efficient!",
         "Why buy water from the market every time? Get a well to start producing water on your farm. Buy Now.",
         "Visit Exchange", LacksAndCanPay(AssetIds::WELL_LEVEL_1, 2000), OpenMarketOf(AssetIds::WELL_LEVEL_1),
         "send_to_ex_well_last_shown", 8},
        {"send_to_exchange_lake_nudging", "Be water efficient!",
         "Why buy water from the market every time? Get a lake to start producing water on your farm. Buy Now.",
         "Visit Exchange", LacksAndCanPay(AssetIds::LAKE, 3000), OpenMarketOf(AssetIds::LAKE),
         "send_to_ex_lake_last_shown", 8},
        {"send_to_exchange_wtw_nudging", "Hey Farmer, turn eco friendly! ", "Get a Wind Mill to generate power!",
         "Visit Exchange", LacksAndCanPay(AssetIds::WIND_TURBINE_1KW, 3000), OpenMarketOf(AssetIds::WIND_TURBINE_1KW),
         "send_to_ex_wtw_last_shown", 8},
    };
    // clang-format on
}

}  // namespace

const std::vector<Nudge>& AllNudges() {
    static const std::vector<Nudge> nudges = MakeNudges();
    return nudges;
}

/// True when the nudge may come now. A date that was never stored counts as long ago.
bool CheckCondition(const Nudge& nudge) {
    const SettingsStore& settings = Services::Settings();
    if (nudge.doneKey && settings.Has(nudge.doneKey)) return false;
    const auto daysSince = [&] {
        return HV_Timer::instance()->GetCurrentTimeDiffInDays(settings.GetText(nudge.dateKey));
    };
    return (!nudge.dateKey || daysSince() >= nudge.daysBetween) && nudge.isDue();
}

void RememberAnswer(const Nudge& nudge) {
    if (nudge.doneKey)
        Services::Settings().SetText(nudge.doneKey, "true");
    else
        Services::Settings().SetText(nudge.dateKey, HV_Timer::instance()->GetCurrentTime().Text());
    Services::Settings().Save();
}

void StartWaitingForOffers() {
    SettingsStore& settings = Services::Settings();
    if (settings.Has("send_to_ex_hen_last_shown")) return;
    for (const Nudge& nudge : AllNudges()) {
        const bool isOffer = nudge.dateKey && std::string_view(nudge.category).starts_with("send_to_");
        if (isOffer) settings.SetText(nudge.dateKey, HV_Timer::instance()->GetCurrentTime().Text());
    }
}

}  // namespace harvale
