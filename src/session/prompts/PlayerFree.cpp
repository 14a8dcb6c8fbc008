#include "session/prompts/PlayerFree.h"

#include "core/PanelRegistry.h"
#include "core/ports/Crops.h"
#include "core/ports/FarmScene.h"
#include "session/prompts/TwoFactorChecker.h"

namespace harvale {

bool HasPlayerTime() {
    return !PanelRegistry::IsAnyOpen() && !farmScenePort.isObjectChosen() && !cropsPort.isSowing();
}

bool IsPlayerFree() {
    return !farmScenePort.isFarmNameWanted() && TwoFactorChecker::IsTwoFactorOn() && HasPlayerTime();
}

}  // namespace harvale
