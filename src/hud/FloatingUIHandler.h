#pragma once
/// The buttons and counters over the farm, which tutorials show one at a time. The object's children have the order of
/// `FloatingPanelIndex`. When they show outside of tutorials is decided elsewhere (HudElement.h).

#include <vector>

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class FloatingUIHandler : public SingletonMono<FloatingUIHandler> {
    HARVALE_COMPONENT(FloatingUIHandler)
public:
    /// Closes any open panel and goes back to the lobby.
    void GoToLobby();

    // --- For tutorials ---

    void EnableFloatingPanel() { ShowHolders(true); }
    void DisableFloatingPanel() { ShowHolders(false); }
    /// Shows only the child with this index.
    void EnablePanelByIndex(int index);
    void HideAllPanel() { ShowChildren(false); }
    void RevealAllPanel() { ShowChildren(true); }

    Ref<Text> GetNotificationCountText() const { return notificationCountText; }
    Ref<GameObject> GetNotificationCountHolder() const { return notificationCountHolder; }
    Ref<GameObject> GetNotificationBellTransform() const { return notificationBellTransform; }
    Ref<Button> GetNotificationBellButton() const { return notificationBellButton; }
    Ref<Button> GetAvatarAvailabilityCheckButton() const { return jobsButton; }
    Ref<Button> GetLobbyHomeButton() const { return lobbyHomeBtn; }

protected:
    void OnStart() override;

private:
    void ShowHolders(bool isShown) const;
    void ShowChildren(bool isShown) const;

    Ref<Button> notificationBellButton, jobsButton, lobbyHomeBtn;
    Ref<Text> notificationCountText;
    Ref<GameObject> notificationCountHolder, notificationBellTransform;
    std::vector<Ref<GameObject>> floatingPanelContentHolders;
};

}  // namespace harvale
