#pragma once
/// A farm that another screen has chosen for the world map to open at once. It waits in the device's settings while the
/// scene changes.

namespace harvale {

struct VisitRequest {
    static constexpr const char* CAN_VISIT_CO_PLAYER_FARM = "CanVisitCoPlayerFarm";  ///< 1 while one waits
    static constexpr const char* SELECTED_CO_PLAYER_FARM_ID = "SelectedCoPlayerFarmID";

    static void Set(int farmId);
    /// 0 when none waits.
    static int FarmId();
    static void Forget();
};

}  // namespace harvale
