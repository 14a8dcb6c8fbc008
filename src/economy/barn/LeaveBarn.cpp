#include "economy/barn/LeaveBarn.h"

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Lobby.h"
#include "crops_animals/crops/Crop.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/scene/GameManager.h"

namespace harvale {

void LeaveBarnFor(GameObject& object) {
    if (!PanelRegistry::IsOpen(PanelNames::BARN)) return;  // ignores a second tap while the barn closes
    lobbyPort.leaveLobby();
    PanelRegistry::Close(PanelNames::BARN);
    const Ref<Crop> crop = object.GetComponent<Crop>();
    if (!crop) return object.GetComponent<DragRotHandler>()->AssetClickedInPlayerFarm();
    crop->PointOut();
    GameManager::instance()->FocusCameraPos(object.transform.Position(), true);
}

}  // namespace harvale
