#pragma once
/// Triggers of the farmer's animator, one for each animation.

namespace harvale {

struct AvatarAnimConst {
    // Chores. `AvatarTask` has their sounds, tools and durations.
    static constexpr const char* SEEDING_ANIM = "seeding";
    static constexpr const char* WATERING_LAND_ANIM = "watering";
    static constexpr const char* WATERING_TREE_ANIM = "wateringTree";
    static constexpr const char* HARVESTING_ANIM = "harvesting";
    static constexpr const char* FEEDING_ANIM = "feeding";

    // Collecting from wells, the lake, solar panels and wind turbines
    static constexpr const char* SMALLWELL_SWITCH_ON_ANIM = "sw_so";
    static constexpr const char* SMALLWELL_SWITCH_ON_SUPRISE_ANIM = "sw_so_sup";
    static constexpr const char* WELL_SWITCH_ON_ANIM = "well_so";
    static constexpr const char* LAKE_SWITCH_ON_ANIM = "lake_so";
    static constexpr const char* SOLAR_PANEL_SWITCH_ON_ANIM = "sp_so";
    static constexpr const char* SOLAR_PANEL_SWITCH_ON_HEAD_TURN_ANIM = "sp_so_ht";
    static constexpr const char* WIND_TURBINE_SWITCH_ON_ANIM = "wt_so";
    static constexpr const char* WIND_TURBINE_SWITCH_ON_HEAD_TURN_ANIM = "wt_so_ht";
    /// Frames from the start of the farmer's animation until the structure moves its own lever.
    static constexpr int WAIT_FRAMES_FOR_STORAGE_ASSET_ANIM = 15;

    // Gestures
    static constexpr const char* WAVING_ANIM = "waving";
    static constexpr const char* THUMPSUP_ANIM = "thumbsup";
    static constexpr const char* DRONE_JUMP_ANIM = "drone_jump";
};

}  // namespace harvale
