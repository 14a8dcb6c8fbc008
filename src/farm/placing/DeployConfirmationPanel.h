#pragma once
/// Asks "Move here?" above an object that was placed or moved, and "Confirm?" above one that was turned. A yes stores
/// its place on the server, a no takes everything back.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class DeployConfirmationPanel : public SingletonMono<DeployConfirmationPanel> {
    HARVALE_COMPONENT(DeployConfirmationPanel)
public:
    enum Question { MOVE, CONFIRM };

    void InitAction(Ref<DragRotHandler> target, Question question);
    void ConfirmDeploy();
    void CancleDeploy();

    /// Shows the last question again, or hides it. The change stays unconfirmed meanwhile.
    void EnablePanel();
    void DisablePanel();
    bool isOpened() const { return isShown; }

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    Needed<GameObject> holder;
    Needed<FarmCard> card;
    Needed<Text> userActionText;
    Needed<Image> userActionImage;
    Needed<Button> confirmButton, cancalButton;
    Ref<DragRotHandler> targetAsset;
    bool isShown = false;
};

}  // namespace harvale
