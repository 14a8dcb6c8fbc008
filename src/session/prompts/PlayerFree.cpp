#include "session/prompts/PlayerFree.h"

#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/ports/Crops.h"
#include "core/ports/FarmScene.h"
#include "engine/ui/Pointer.h"
#include "session/prompts/TwoFactorChecker.h"

namespace harvale {

bool HasPlayerTime() {
    const bool isAnythingOpen = PanelRegistry::IsAnyOpen() || PopupPanel::IsActionPopupShown();
    return !isAnythingOpen && Pointer::IsResting() && !farmScenePort.isObjectChosen() && !cropsPort.isSowing();
}

bool IsPlayerFree() {
    return !farmScenePort.isFarmNameWanted() && TwoFactorChecker::IsTwoFactorOn() && HasPlayerTime();
}

}  // namespace harvale
