#pragma once
/// What a step points at may be missing, or the player has closed it. Then he sees it again, or goes on without it.

namespace harvale {

class LostHelp {
public:
    enum class Help { None, ShowAgain, OfferTap };

    /// With each step, and with each screen of a guided walk.
    void Begin();
    /// In each frame; `isLost` while nothing shows what he is asked for. Each help comes once.
    Help Watch(bool isLost);

private:
    double seenGoalAt = 0;
    Help given = Help::None;
};

}  // namespace harvale
