#pragma once
/// Asks a player who comes every day whether he likes the game. If he does, it offers the store's rating, otherwise a
/// form for feedback.

#include "core/Panel.h"
#include "engine/text/DateTime.h"

namespace harvale {

struct RateUsConfig;

class RateUsPanel : public Component {
    HARVALE_COMPONENT(RateUsPanel)
protected:
    void OnStart() override;

private:
    void BindAnswers();
    Routine RateUsInit();
    void ShowHero();
    void ShowFeedbackPanel();
    void RateNow();
    void Later();
    void Feedback();
    static void AskForReview();

    Needed<Panel> rateUsPopup, rateUsPanel, feedbackPanel;  // the question, then the panels for "yes" and "no"
    std::vector<Ref<Image>> pictures;                       // one in each of these panels
    Needed<Button> yesBtn, noBtn, closeBtn, rateNowBtn, rateLaterBtn, feedbackBtn, feedbackLaterBtn;
};

}  // namespace harvale
