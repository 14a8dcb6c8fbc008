#pragma once
/// Decides in every frame what shows on the farm and in the lobby: see `Shows` for the rules. A panel's scene file only
/// says whether the display is hidden while that panel is open (`hidesDisplay`, Panel.h).

#include "engine/scene/Singletons.h"
#include "hud/HudElement.h"

namespace harvale {

class LobbyController : public SingletonMono<LobbyController> {
    HARVALE_COMPONENT(LobbyController)
public:
    /// Set it to hide the whole display, on the farm and in the lobby, such as while a mystery box opens.
    bool isStageTaken = false;

    // For tutorials. Pieces that these functions hide stay hidden until the matching function shows them again.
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
    bool Shows(const HudElement& piece) const;
    static bool IsBehindToast(const HudElement& piece);
    void RenewLobby();
    void ShowTasks(bool isShown);

    std::vector<Ref<GameObject>> taskButtons;  ///< one on the farm, one in the lobby

    bool isFarmBusy = false;    // in this frame
    bool wasPanelOpen = false;  // in the frame before
};

}  // namespace harvale
