#include "farm/Components.h"

#include "core/ports/FarmScene.h"
#include "farm/avatar/Avatar.h"
#include "farm/avatar/AvatarTask.h"
#include "farm/avatar/AvatarWalk.h"
#include "farm/camera/CamMovement.h"
#include "farm/camera/CamZoomSlider.h"
#include "farm/grid/GridController.h"
#include "farm/grid/StandsOnGrid.h"
#include "farm/older/AnimalTypeAssetCard.h"
#include "farm/older/CameraController.h"
#include "farm/older/CamerajoyPad.h"
#include "farm/older/FreeCameraSwitch.h"
#include "farm/older/InteractableIndicator.h"
#include "farm/older/ObjectMoveHandler.h"
#include "farm/older/OlderBoard.h"
#include "farm/older/OlderHandlers.h"
#include "farm/placing/AssetOptionsUi.h"
#include "farm/placing/BackToInventory.h"
#include "farm/placing/ConfirmPanel.h"
#include "farm/placing/DeployConfirmationPanel.h"
#include "farm/placing/DialoguePanelsData.h"
#include "farm/placing/GrazingAreaInfoPanel.h"
#include "farm/placing/HousePopupPanel.h"
#include "farm/placing/Inventory_SendBackCtrl.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/placing/ToolTip.h"
#include "farm/prompts/FarmNameChecker.h"
#include "farm/scene/Barn.h"
#include "farm/scene/FPSDisplay.h"
#include "farm/scene/FarmSetup.h"
#include "farm/scene/FarmSignBoard.h"
#include "farm/scene/FullScreen.h"
#include "farm/scene/GameManager.h"
#include "farm/scene/OscillatObject.h"
#include "farm/scene/TemplatePaths.h"
#include "farm/scenery/ClockTower.h"
#include "farm/scenery/GirlAvatarAnimation.h"
#include "farm/scenery/Ground.h"
#include "farm/scenery/HangsOnPart.h"
#include "farm/scenery/MarkDeclutter.h"
#include "farm/scenery/PlantRows.h"
#include "farm/scenery/ScareCrowBotAnimation.h"
#include "farm/scenery/TractorManager.h"
#include "farm/thirdperson/AvatarJoystick.h"
#include "farm/thirdperson/AvatarSteering.h"
#include "farm/thirdperson/CameraTPP.h"
#include "farm/thirdperson/CameraViewChangeController.h"
#include "farm/thirdperson/CameraViewToggle.h"

namespace harvale {

void RegisterFarmComponents() {
    RegisterComponents<AvatarJoystick, AvatarSteering, CameraTPP, CameraViewChangeController, CameraViewToggle>();
    RegisterComponents<AnimalTypeAssetCard, CameraController, CamerajoyPad, FreeCameraSwitch, InteractableIndicator,
                       ObjectMoveHandler, OlderBoard, OlderHandlers>();
    RegisterComponents<CamMovement, CamZoomSlider, Grid, GridController>();
    RegisterComponents<AssetOptionsUi, BackToInventory, ConfirmPanel, DeployConfirmationPanel, DialoguePanelsData,
                       DragRotHandler, FarmCard, FootprintView, GrazingAreaInfoPanel, HousePopupPanel,
                       Inventory_SendBackCtrl, MoveRotateInventory, ObjectSaving, ToolTip, TrayTile>();
    RegisterComponents<Barn, FarmSetup, FarmSignBoard, FPSDisplay, FullScreen, GameManager, OscillatObject,
                       StandsOnGrid, TemplatePaths>();
    RegisterComponents<ClearsGround, FarmMark, Ground, HangsOnPart, LakeAnim, MarkDeclutter, ModelPartView,
                       PlantRows>();
    RegisterComponents<Avatar, AvatarAnimation, AvatarTask, AvatarWalk, FarmNameChecker>();
    RegisterComponents<ClockTower, GirlAvatarAnimation, ScareCrowBotAnimation, TractorManager>();
}

void ConnectFarm() {
    farmScenePort.cameraZoom = [] { return CamMovement::exists() ? CamMovement::instance()->GetCamZoom() : 180; };
    farmScenePort.isThirdPersonView = [] { return GameManager::exists() && GameManager::instance()->isCameraTPPView; };
    farmScenePort.assetActionPanel = [] {
        return AssetOptionsUi::exists() ? AssetOptionsUi::instance()->Holder() : Ref<GameObject>();
    };
    farmScenePort.isObjectChosen = [] {
        return AssetOptionsUi::exists() &&
               (AssetOptionsUi::instance()->isOpened || MoveRotateInventory::instance()->SelectedAssets);
    };
    farmScenePort.isFarmNameWanted = [] {
        return FarmNameChecker::exists() && FarmNameChecker::instance()->IsWanted();
    };
    farmScenePort.reopenFarmName = [] {
        if (FarmNameChecker::exists() && FarmNameChecker::instance()->isOpened) FarmNameChecker::instance()->Open();
    };
}

}  // namespace harvale
