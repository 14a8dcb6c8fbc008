#include "session/signin/IntroPages.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(IntroPages, Component, pages, nextButton, skipButton)

void IntroPages::OnStart() {
    nextButton->onClick.Add([this] { Show(shown + 1); });
    skipButton->onClick.Add([this] { Show(pages.size()); });
    Show(0);
}

void IntroPages::Show(size_t page) {
    shown = page;
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(i == page);
    const bool isLast = page + 1 == pages.size();
    nextButton->SetCaption(isLast ? "Let's go" : "Next");
    skipButton->object().SetActive(!isLast);
    if (page >= pages.size()) object().SetActive(false);
}

}  // namespace harvale
