#pragma once
/// The player's own miner. After a round at the lake he is at work for some hours, and every other job waits:
///
///     playBtn->SetInteractable(Miner::instance()->IsFree());
///     Listen(*Miner::onTold, [this] { ShowMiner(); });
///
/// On the player's farm he is asked for as soon as his time is over, and every 30 s while the server says otherwise.

#include <optional>

#include "engine/base/ProcessValue.h"
#include "engine/scene/Singletons.h"
#include "engine/text/DateTime.h"

namespace harvale {

class Miner : public SingletonDestroy<Miner> {
    HARVALE_COMPONENT(Miner)
public:
    enum class State { UNKNOWN, FREE, AWAY };

    /// The server has said where he is.
    static inline ProcessValue<Event<>> onTold;

    bool IsFree() const { return state == State::FREE; }
    bool IsAway() const { return state == State::AWAY; }
    /// 0 when nobody knows how long he stays away.
    double MinutesLeft() const;

    /// True when the server has answered. Otherwise he is where he was.
    Task<bool> Ask();

protected:
    void OnStart() override;

private:
    Routine WaitForHim();

    State state = State::UNKNOWN;
    std::optional<DateTime> awayUntil;  // none when the server doesn't say
    DateTime nextLook;                  // before that nobody asks for him
};

}  // namespace harvale
