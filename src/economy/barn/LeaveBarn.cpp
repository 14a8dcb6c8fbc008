#include "economy/barn/LeaveBarn.h"

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Lobby.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/scene/GameManager.h"

namespace harvale {

void LeaveBarnFor(GameObject& object) {
    if (!PanelRegistry::IsOpen(PanelNames::BARN)) return;  // a second tap while it closes
    lobbyPort.leaveLobby();
    PanelRegistry::Close(PanelNames::BARN);
    const Ref<DragRotHandler> target = object.GetComponent<DragRotHandler>();
    if (target->Info().type != AssetType::Crop) return target->AssetClickedInPlayerFarm();
    GameManager::instance()->FocusCameraPos(object.transform.Position(), true);
}

}  // namespace harvale
