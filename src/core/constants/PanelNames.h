#pragma once
/// Panels by the names of their classes, for `PanelRegistry`.

#include <string_view>

namespace harvale {

struct PanelNames {
    static constexpr std::string_view BARN = "InventoryPanelUi";
    static constexpr std::string_view FARM_OBJECT_INFO = "InfoPanelUI";
    static constexpr std::string_view SHOP = "ShopPanelUi";
    static constexpr std::string_view FEED_MILL = "NewGrindingManager";
    static constexpr std::string_view CRAFTING = "CraftingPanelUi";
    static constexpr std::string_view WALLET = "WalletPanelUi";
    static constexpr std::string_view PROFILE = "ProfilePanelUi";
    static constexpr std::string_view MINING = "MiningPanelUi";
    static constexpr std::string_view JOB_BOARD = "MiningAvatarStatus";
    static constexpr std::string_view BIOME = "BiomePanelUI";
    static constexpr std::string_view SHED_FEEDING = "ShedFeedingUI";
    static constexpr std::string_view SUPERHERO_HOUSE = "ShHouseUi";
    static constexpr std::string_view SPIN_WHEEL = "SpinWheelUI";
    static constexpr std::string_view TASKS = "TaskListUi";
    static constexpr std::string_view NEWS = "NewsEventsPanelUi";
    static constexpr std::string_view HOW_TO_PLAY = "HowToPlayUi";
    static constexpr std::string_view SETTINGS = "GameSettingsUi";
    static constexpr std::string_view INVITE = "InviteEarnUi";
    static constexpr std::string_view FARM_INTRO = "OnBoardUI";
};

}  // namespace harvale
