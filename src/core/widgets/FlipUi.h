#pragma once
/// A card with two faces that turns over about its upright axis. Never more than one face can be seen.

#include "engine/ui/Toggle.h"

namespace harvale {

class FlipUi : public Component {
    HARVALE_COMPONENT(FlipUi)
public:
    enum class CardState { Front, Back };

    /// Shows the face of `mCardState` at once.
    void Init();
    // Both do nothing while the card turns.
    void StartFront();
    void StartBack();
    /// Turns the card to its back if `toggle` is on, else to its front. If the card is still turning, it does so
    /// afterwards.
    void ToggleChanged();

protected:
    void OnStart() override { Init(); }
    void OnFrame() override;
    void OnDisable() override;

private:
    void Show(bool showsFront);
    void Start(bool toFront);
    void Arrive();
    bool Turn(GameObject& face, float towards) const;

    Needed<GameObject> mFront, mBack;
    CardState mCardState = CardState::Front;  ///< the face at the start
    float mTime = 60;                         ///< the largest turn in one frame, in degrees
    Ref<Toggle> toggle;
    bool isActive = false;
    bool isFront = false;  ///< the current or last turn ends at the front
    bool hasMissedToggle = false;
};
HARVALE_ENUM(FlipUi::CardState, Front, Back)

}  // namespace harvale
