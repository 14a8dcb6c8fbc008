#include "mining/Miner.h"

#include "core/HV_Timer.h"
#include "core/ports/ShownFarm.h"
#include "server/HV_Requests.h"
#include "server/records/Mining.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Miner, Component)

void Miner::OnStart() {
    if (shownFarm == FarmType::PLAYER_FARM) StartRoutine(WaitForHim());
}

double Miner::MinutesLeft() const {
    return awayUntil ? std::max(HV_Timer::instance()->GetActivityTimeLeftInMin(*awayUntil), 0.0) : 0;
}

Task<bool> Miner::Ask() {
    const auto reply = co_await HV_Requests::instance()->GetMiningAvatarStatus();
    if (!HasObject() || !reply.success || !reply.result) co_return false;
    state = reply.result->isAvailable ? State::FREE : State::AWAY;
    awayUntil = HV_Timer::ServerDate(reply.result->endAt);
    if (MinutesLeft() > 0) nextLook = *awayUntil;
    onTold->Raise();
    co_return true;
}

Routine Miner::WaitForHim() {
    constexpr double secondsBetween = 30;
    while (true) {
        const DateTime now = HV_Timer::instance()->GetCurrentTime();
        if (!IsFree() && now >= nextLook) {
            nextLook = now.AddSeconds(secondsBetween);
            Run(Ask());
        }
        co_await Seconds(1);
    }
}

}  // namespace harvale
