#include "production/mill/NewUserMillOnboarding.h"

#include "core/constants/PanelNames.h"
#include "core/ports/Tutorial.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

struct PracticeScreen {
    const char* title;
    const char* button;
    TutorialDeed deed;  ///< what a tap on the button reports to the tutorial
    const char* asset;
};

constexpr PracticeScreen screens[] = {
    {"Select feed type", "Start", TutorialDeed::Chosen, AssetIds::CORN_FEED},
    {"Create Corn Feed", "Next: Pick a mill", TutorialDeed::Chosen, AssetIds::CORN_CROP},
    {"Select Mill", "grind corn for 10 hvx", TutorialDeed::Ordered, AssetIds::CORN_CROP},
    {"Active grindings", "", TutorialDeed::Closed, ""},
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
    tutorialPort.endTutorialStep(TutorialDeed::Opened, std::string(PanelNames::FEED_MILL));
}

void NewUserMillOnboarding::OnClickFeedStartBtn() {
    const PracticeScreen& done = screens[screen];
    ShowScreen(screen + 1);
    tutorialPort.endTutorialStep(done.deed, done.asset);
}

void NewUserMillOnboarding::OnOrderDone() {
    Close();
    tutorialPort.endTutorialStep(TutorialDeed::Closed, std::string(PanelNames::FEED_MILL));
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
