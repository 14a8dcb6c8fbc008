#include "farm/scene/GameManager.h"

#include "core/PanelRegistry.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/ports/Lobby.h"
#include "core/ports/ShownFarm.h"
#include "core/ports/Tutorial.h"
#include "engine/base/Random.h"
#include "engine/host/Services.h"
#include "farm/camera/CamMovement.h"
#include "session/LoadGameData.h"

namespace harvale {
HARVALE_DEFINE_COMPONENT(GameManager, Component, sqrWidth, sqrHeight, isCameraTPPView, isPanelEnabled,
                         isNewAssetDeploying, walkableArea, desktopControls)

void GameManager::OnClaimed() {
    gridSystem = GetComponent<GridController>();
    webView = GetComponent<WebView>();
    hV_Core = GetComponent<HV_Core>();
    PanelRegistry::Add(*this,
                       {.codes = {{BillboardPanelCodeConst::EXCHANGE, [web = webView] { web->OpenExchangePage(); }}}});
    if (LoadGameData::exists()) LoadGameData::instance()->RefreshGameData();
}

// --- Panels ----------------------------------------------------------------------------------------------------------

bool GameManager::IsNoPanelOpen() {
    return !PanelRegistry::IsAnyOpen();
}

void GameManager::CloseIfAnyPanelOpened() {
    PanelRegistry::CloseAll();
    onPanelsClosed.Raise();
}

void GameManager::OpenPanel(const std::string& code) {
    PanelRegistry::OpenByCode(code);
}

/// Shows or hides the zoom slider and the full-screen button, except on phones, which have neither.
void GameManager::OnFrame() {
    if (!Services::Options().IsOnPhone()) ShowDesktopControls();
}

void GameManager::ShowDesktopControls() {
    const bool isOwnFarm = shownFarm == FarmType::PLAYER_FARM;
    const bool mustHide =
        tutorialPort.isTutorialRunning() || PanelRegistry::IsAnyOpenThat(&RegisteredPanel::hidesDisplay);
    const bool isHidden = mustHide || (isOwnFarm && lobbyPort.isInLobby());
    for (const Ref<GameObject>& control : desktopControls) {
        if (isHidden)
            control->SetActive(false);
        else if (isOwnFarm)
            control->SetActive(true);
    }
}

// --- The camera ------------------------------------------------------------------------------------------------------

Vec3 GameManager::GetRandomWalkablePos() const {
    Random& random = Random::Shared();
    return {walkableArea.x + random.Range(0.0F, walkableArea.width), 0,
            walkableArea.y + random.Range(0.0F, walkableArea.height)};
}

void GameManager::PauseCameraMovement() {
    CamMovement::instance()->PauseCameraMovement();
}

void GameManager::ResumeCameraMovement() {
    CamMovement::instance()->ResumeCameraMovement();
}

void GameManager::MoveCamTowards(Vec3 target, bool forceMove) {
    CamMovement::instance()->MoveCamTowards(target, forceMove);
}

void GameManager::FocusCameraPos(Vec3 position, bool forceFocus) {
    CamMovement::instance()->FocusCameraPos(position, forceFocus);
}

void GameManager::SetToDefaultCamRotation() {
    CamMovement::instance()->SetToDefaultCamRotation();
}

void GameManager::ChangeCameraZoom(float zoom) {
    CamMovement::instance()->ChangeCamZoom(zoom);
}

float GameManager::GetCameraZoom() const {
    return CamMovement::instance()->GetCamZoom();
}

Vec3 GameManager::GetCameraPosition() const {
    return CamMovement::instance()->GetCamPos();
}

}  // namespace harvale
