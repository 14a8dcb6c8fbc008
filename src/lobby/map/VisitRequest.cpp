#include "lobby/map/VisitRequest.h"

#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {

void VisitRequest::Set(int farmId) {
    Services::Settings().SetInteger(SELECTED_CO_PLAYER_FARM_ID, farmId);
    Services::Settings().SetInteger(CAN_VISIT_CO_PLAYER_FARM, 1);
}

int VisitRequest::FarmId() {
    if (Services::Settings().GetInteger(CAN_VISIT_CO_PLAYER_FARM) != 1) return 0;
    return Services::Settings().GetInteger(SELECTED_CO_PLAYER_FARM_ID);
}

void VisitRequest::Forget() {
    Services::Settings().SetInteger(SELECTED_CO_PLAYER_FARM_ID, 0);
    Services::Settings().SetInteger(CAN_VISIT_CO_PLAYER_FARM, 0);
}

}  // namespace harvale
