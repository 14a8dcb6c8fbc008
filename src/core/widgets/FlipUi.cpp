#include "core/widgets/FlipUi.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(FlipUi, Component, (Init, StartFront, StartBack, ToggleChanged), mFront, mBack,
                                      mCardState, mTime, toggle)

namespace {

/// Angles of the visible face and of the hidden one: seen from its edge, a face is invisible.
constexpr float openAngle = 0, edgeOnAngle = 90;

}  // namespace

void FlipUi::Init() {
    Show(mCardState == CardState::Front);
}

void FlipUi::Show(bool showsFront) {
    mFront->transform.SetLocalEulerAngles({0, showsFront ? openAngle : edgeOnAngle, 0});
    mBack->transform.SetLocalEulerAngles({0, showsFront ? edgeOnAngle : openAngle, 0});
}

void FlipUi::StartFront() {
    Start(true);
}

void FlipUi::StartBack() {
    Start(false);
}

void FlipUi::ToggleChanged() {
    if (!toggle) return;
    hasMissedToggle = isActive;
    Start(!toggle->IsOn());
}

void FlipUi::Start(bool toFront) {
    if (isActive) return;
    isActive = true;
    isFront = toFront;
    if (!IsObjectActive()) Arrive();
}

/// Ends the turn at once when the card is hidden.
void FlipUi::OnDisable() {
    if (isActive) Arrive();
}

void FlipUi::Arrive() {
    Show(isFront);
    isActive = false;
    if (hasMissedToggle) ToggleChanged();
}

void FlipUi::OnFrame() {
    if (!isActive) return;
    GameObject &coming = isFront ? *mFront : *mBack, &going = isFront ? *mBack : *mFront;
    if (Turn(going, edgeOnAngle) && Turn(coming, openAngle)) Arrive();
}

/// Turns the face by one frame's step. True once it has reached the angle.
bool FlipUi::Turn(GameObject& face, float towards) const {
    const Vec3 target{0, towards, 0};
    const Vec3 angles = MoveTowards(face.transform.LocalEulerAngles(), target, mTime);
    const bool isThere = Approximately(angles.y, towards);
    face.transform.SetLocalEulerAngles(isThere ? target : angles);
    return isThere;
}

}  // namespace harvale
