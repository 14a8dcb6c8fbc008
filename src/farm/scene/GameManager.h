#pragma once
/// The hub of the farm scene: its grids, web view and helpers, the flags that hold back taps on the farm, and the way
/// to the camera and to panels by their codes.
///
///     if (GameManager::instance()->isPanelEnabled) return;
///     GameManager::instance()->FocusCameraPos(shed->transform().Position(), true);

#include <string>
#include <string_view>

#include "core/HV_Core.h"
#include "core/WebView.h"
#include "engine/scene/Singletons.h"
#include "farm/grid/GridController.h"

namespace harvale {

class GameManager : public SingletonMono<GameManager> {
    HARVALE_COMPONENT(GameManager)
public:
    // Components of the same object.
    Ref<GridController> gridSystem;
    Ref<WebView> webView;
    Ref<HV_Core> hV_Core;

    float sqrWidth = 1, sqrHeight = 1;  ///< sides of a grid's cell

    // While one of these is set, farm objects answer neither taps nor drags.
    bool isCameraTPPView = false;      ///< the player walks behind the farmer
    bool isPanelEnabled = false;       ///< a shed shows its animals
    bool isNewAssetDeploying = false;  ///< an object from the barn waits to be placed; only that one answers

    static bool IsNoPanelOpen();
    /// Closes the menu of the tapped object and all panels but those that other code may not close, such as tutorials
    /// and the two-factor reminder.
    void CloseIfAnyPanelOpened();
    Event<> onPanelsClosed;  ///< raised to close the menu of the tapped object
    /// Banners and quests name panels by the codes in BillboardPanelCodeConst.h. An unknown one does nothing.
    void OpenPanel(const std::string& code);

    static bool IsPointerOverUIObject() { return HV_Core::IsPointerOverUIObject(); }
    Vec3 GetRandomWalkablePos() const;

    // The farm's camera; see CamMovement.h.
    void PauseCameraMovement();
    void ResumeCameraMovement();
    void MoveCamTowards(Vec3 target, bool forceMove);
    void FocusCameraPos(Vec3 position, bool forceFocus);
    void SetToDefaultCamRotation();
    void ChangeCameraZoom(float zoom);
    float GetCameraZoom() const;
    Vec3 GetCameraPosition() const;

protected:
    void OnClaimed() override;
    void OnFrame() override;

private:
    /// Hides the zoom slider and the full-screen button in the tutorial, in the lobby and behind panels. Shows them
    /// again on the player's own farm.
    void ShowDesktopControls();

    Rect walkableArea{-20, -20, 40, 40};  // along world x and z
    std::vector<Ref<GameObject>> desktopControls;
};

}  // namespace harvale
