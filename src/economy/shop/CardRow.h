#pragma once
/// A row of cards with a button at each end that moves it by some cards. It stops where its last card is in view.

#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"

namespace harvale {

class CardRow : public Component {
    HARVALE_COMPONENT(CardRow)
public:
    void ScrollToStart();

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void Scroll(float cards);
    /// How far the row can move.
    float Way() const;
    Routine Glide(float target);

    Needed<ScrollView> view;
    Needed<Button> backBtn, nextBtn;
    float cardsAStep = 1;
    float timeOfTravel = 0.25F;  ///< seconds for a step
    RoutineId gliding;
};

}  // namespace harvale
