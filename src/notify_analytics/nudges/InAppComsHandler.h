#pragma once
/// Reminds the player of what the farm could need, some time after he has come and after what he has done. Reminders
/// are notices in the news panel; each comes once or a few times on a device. The server can switch them off.
///
/// It also knows who is new: `if (InAppComsHandler::IsNewPlayer()) ...`, from 5 s after the start of the farm scene.

#include "engine/scene/Singletons.h"

namespace harvale {

struct DoneDeed;
struct NudgeCheck;

class InAppComsHandler : public SingletonMono<InAppComsHandler> {
    HARVALE_COMPONENT(InAppComsHandler)
public:
    bool isNewPlayer = false;
    static bool IsNewPlayer() { return exists() && instance()->isNewPlayer; }
    /// A new player who goes on standing about will be shown where to read what he can do.
    static bool IsWaitingForIdlePlayer();

protected:
    void OnStart() override;

private:
    void ListenToPlayer();
    void ActionIsDone(const DoneDeed& deed);
    void PlayerActionDone();
    Routine StartUp();
    Routine Watch(const NudgeCheck* check);

    RoutineId noActivityCheck, animalFedCheck;
};

}  // namespace harvale
