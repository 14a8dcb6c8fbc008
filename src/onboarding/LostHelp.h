#pragma once
/// Helps when the thing that a step points at is missing or was closed: first the step shows it again, then the player
/// can go on without it.

namespace harvale {

class LostHelp {
public:
    enum class Help { None, ShowAgain, OfferTap };

    /// Call it at the beginning of each step, and of each screen of a `GuidedStep`.
    void Begin();
    /// Call it in each frame. `isLost`: nothing shows the player what to do. Returns each kind of help once.
    Help Watch(bool isLost);

private:
    double seenGoalAt = 0;
    Help given = Help::None;
};

}  // namespace harvale
