#pragma once
/// The player's own miner. After a won round at the lake he is at work for some hours, and every other job waits:
///
///     playBtn->SetInteractable(Miner::instance()->IsFree());
///     Listen(*Miner::onTold, [this] { ShowMiner(); });
///
/// On the player's farm, this class asks the server every 30 s until he is free. If the end of his work is known, it
/// waits for that first.

#include <optional>

#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "engine/text/DateTime.h"

namespace harvale {

class Miner : public SingletonDestroy<Miner> {
    HARVALE_COMPONENT(Miner)
public:
    enum class State { UNKNOWN, FREE, AWAY };

    /// Raised when the server has told his state, even if that is the same as before.
    static inline ProcessValue<Event<>> onTold;

    bool IsFree() const { return state == State::FREE; }
    bool IsAway() const { return state == State::AWAY; }
    /// Minutes until he is free. 0 when he is, and when the server gives no time.
    double MinutesLeft() const;

    /// Asks the server for his state. False after a failure: the old state stays.
    Task<bool> Ask();

protected:
    void OnStart() override;

private:
    Routine WaitForHim();

    State state = State::UNKNOWN;
    std::optional<DateTime> awayUntil;  // none when the server doesn't say
    DateTime nextLook;                  // earliest time to ask the server again
};

}  // namespace harvale
