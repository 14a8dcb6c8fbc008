#pragma once
/// Decides in every frame what shows around the farm and in the lobby: see `Shows` for the rules. A panel's scene file
/// only says whether the display steps aside for it (`hidesDisplay`, Panel.h).

#include "engine/scene/Singletons.h"
#include "hud/DisplayPiece.h"

namespace harvale {

class LobbyController : public SingletonMono<LobbyController> {
    HARVALE_COMPONENT(LobbyController)
public:
    /// Something is staged that should stand alone on the screen, over the farm and the lobby alike.
    bool isStageTaken = false;

    // For tutorials, which hide pieces by hand. What is hidden so stays hidden until it is shown again.
    void UpdateCommonUI(bool isPanelOpening) { isPanelOpening ? HideCommonUI() : ShowCommonUI(); }
    void HideCommonUI();
    void ShowCommonUI();
    void HideBottomSwipeInteraction();
    void ShowBottomSwipeInteraction();
    void HideFarmCenterInteraction() { ShowTasks(false); }
    void ShowFarmCenterInteraction() { ShowTasks(true); }

protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    static bool IsFarmBusy();
    bool Shows(const DisplayPiece& piece) const;
    static bool IsBehindToast(const DisplayPiece& piece);
    void RenewLobby();
    void ShowTasks(bool isShown);

    std::vector<Ref<GameObject>> taskButtons;  ///< on the farm and in the lobby

    // Of this frame
    bool isFarmBusy = false;
    bool wasPanelOpen = false;
};

}  // namespace harvale
