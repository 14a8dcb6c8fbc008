#pragma once
/// The words by which the tutorial's script names tasks, targets and elements of the interface.

#include <string_view>

namespace harvale {

/// The tutorial's tasks, in their order.
struct OnboardingTaskIndex {
    static constexpr int ONBOARDING_INTRO_TASK = 0;
    static constexpr int ONBOARDING_CROP_TASK = 1;
    static constexpr int ONBOARDING_SHED_TASK = 2;
    static constexpr int ONBOARDING_HVX_TASK = 3;
    static constexpr int ONBOARDING_EXCHANGE_TASK = 4;
};

/// Values of a step's `assetState`: the state of the field or the well that the step points at.
struct RoseFarmAssetStateConst {
    static constexpr int CROPLAND_STATE_READY_TO_HARVEST = 0;
    static constexpr int CROPLAND_STATE_INPROGRESS = 1;
    static constexpr int CROPLAND_STATE_SEEDED = 2;
    static constexpr int CROPLAND_STATE_EMPTY = 3;
    static constexpr int STORAGE_STATE_CAPACITY_FULL = 0;
    static constexpr int STORAGE_STATE_CAPACITY_NOTFULL = 1;
};

struct OnboardingConst {
    static constexpr int MODULE_COUNT = 5;

    // Values of a step's `isUiInteraction`: what the step does besides speaking
    static constexpr std::string_view DRONE_VIDEO = "droneVideo";
    static constexpr std::string_view ROSE_WELCOME = "roseWelcome";
    static constexpr std::string_view SEED_PANEL = "seedPanel";
    static constexpr std::string_view WELL_COLLECT_OPEN = "wellCollect";
    static constexpr std::string_view FEED_PANEL_OPEN = "feedPanelOpen";
    static constexpr std::string_view BOTTOM_PANEL_OPEN_FORMILL = "bottomPanelOpenForMill";
    static constexpr std::string_view BOTTOM_PANEL_OPEN_FOREXCHANGE = "bottomPanelOpenForExchange";
    static constexpr std::string_view INVENTORY_PANEL_OPEN = "inventoryPanelOpen";
    static constexpr std::string_view INVENTORY_PANEL_CLOSE = "inventoryPanelClose";
    static constexpr std::string_view BARN_PLACE_ASSET = "barnPlaceAsset";
    static constexpr std::string_view BARN_PLACE_ASSET_BUTTON = "barnPlaceAssetBtnClick";
    static constexpr std::string_view PORTFOLIO_PANEL_OPEN = "portfolioPanelOpen";
    static constexpr std::string_view PORTFOLIO_PANEL_CLOSE = "portfolioPanelClose";
    static constexpr std::string_view STATIC_REWARD_PANEL = "staticRewardPanel";

    // Values of a step's `assetId` for things on the farm that are no assets
    static constexpr std::string_view SHED = "shed";
    static constexpr std::string_view BARN = "barn";
    static constexpr std::string_view HVX_MACHINE_ONBOARDING_JSON_ID = "hvxMachine";
};

}  // namespace harvale
