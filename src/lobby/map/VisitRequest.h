#pragma once
/// Asks the world map to open a certain farm at once. The request is kept in the device's settings while the scene
/// changes.

namespace harvale {

struct VisitRequest {
    static constexpr const char* CAN_VISIT_CO_PLAYER_FARM = "CanVisitCoPlayerFarm";  ///< 1 while a farm is requested
    static constexpr const char* SELECTED_CO_PLAYER_FARM_ID = "SelectedCoPlayerFarmID";

    static void Set(int farmId);
    /// The requested farm; 0 for none.
    static int FarmId();
    static void Forget();
};

}  // namespace harvale
