#pragma once
/// Asks a player who comes every day whether he likes the game. From there it leads to the store's rating, or to a form
/// for what he misses.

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

    Needed<Panel> rateUsPopup, rateUsPanel, feedbackPanel;  // the question, and where its answers lead
    std::vector<Ref<Image>> pictures;                       // one in each
    Needed<Button> yesBtn, noBtn, closeBtn, rateNowBtn, rateLaterBtn, feedbackBtn, feedbackLaterBtn;
};

}  // namespace harvale
