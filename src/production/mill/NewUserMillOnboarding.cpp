#include "production/mill/NewUserMillOnboarding.h"

#include "core/constants/PanelNames.h"
#include "core/ports/Tutorial.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

struct PracticeScreen {
    const char* title;
    const char* button;
    TutorialAction action;  ///< what a tap on the button reports to the tutorial
    const char* asset;
};

constexpr PracticeScreen screens[] = {
    {"Select feed type", "Start", TutorialAction::Chosen, AssetIds::CORN_FEED},
    {"Create Corn Feed", "Next: Pick a mill", TutorialAction::Chosen, AssetIds::CORN_CROP},
    {"Select Mill", "grind corn for 10 hvx", TutorialAction::Ordered, AssetIds::CORN_CROP},
    {"Active grindings", "", TutorialAction::Closed, ""},
};

}  // namespace

HARVALE_DEFINE_COMPONENT(NewUserMillOnboarding, Panel, onBoardPanelObj, steps, stepTitle, orderPane, feedStartBtn,
                         order)

void NewUserMillOnboarding::OnStart() {
    feedStartBtn->onClick.Add([this] { OnClickFeedStartBtn(); });
    order->onFinished.Add([this] { OnOrderDone(); });
}

void NewUserMillOnboarding::OnOpened() {
    ShowScreen(0);
    tutorialPort.endTutorialStep(TutorialAction::Opened, std::string(PanelNames::FEED_MILL));
}

void NewUserMillOnboarding::OnClickFeedStartBtn() {
    const PracticeScreen& done = screens[screen];
    ShowScreen(screen + 1);
    tutorialPort.endTutorialStep(done.action, done.asset);
}

void NewUserMillOnboarding::OnOrderDone() {
    Close();
    tutorialPort.endTutorialStep(TutorialAction::Closed, std::string(PanelNames::FEED_MILL));
}

void NewUserMillOnboarding::ShowScreen(size_t next) {
    screen = next;
    for (size_t i = 0; i < onBoardPanelObj.size(); ++i) onBoardPanelObj[i]->SetActive(i == screen);
    steps->Show(int(screen));
    stepTitle->SetText(screens[screen].title);
    feedStartBtn->SetCaption(screens[screen].button);
    orderPane->SetActive(screen + 1 < onBoardPanelObj.size());
}

}  // namespace harvale
