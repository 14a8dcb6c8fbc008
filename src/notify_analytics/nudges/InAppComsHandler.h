#pragma once
/// Reminds the player of what his farm needs, some time after he has entered it or has done something there. Reminders
/// are notices in the news panel; each comes once or a few times until he signs out. The server can switch them off,
/// except the one about weak animals.
///
/// Also knows whether the player is new: `if (InAppComsHandler::IsNewPlayer()) ...`. Always false in the first 5 s of
/// the farm scene, and while the reminders are off.

#include "engine/scene/Singletons.h"

namespace harvale {

struct CompletedAction;
struct NudgeCheck;

class InAppComsHandler : public SingletonMono<InAppComsHandler> {
    HARVALE_COMPONENT(InAppComsHandler)
public:
    bool isNewPlayer = false;
    static bool IsNewPlayer() { return exists() && instance()->isNewPlayer; }
    /// True while a new player will be led to the guide if he stays idle.
    static bool IsWaitingForIdlePlayer();

protected:
    void OnStart() override;

private:
    void ListenToPlayer();
    void ActionIsDone(const CompletedAction& action);
    void PlayerActionDone();
    Routine StartUp();
    Routine Watch(const NudgeCheck* check);

    RoutineId noActivityCheck, animalFedCheck;
};

}  // namespace harvale
