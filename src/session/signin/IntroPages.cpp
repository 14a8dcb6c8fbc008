#include "session/signin/IntroPages.h"

#include <algorithm>

namespace harvale {

HARVALE_DEFINE_COMPONENT(IntroPages, Component, pages, nextButton, skipButton)

void IntroPages::OnStart() {
    nextButton->onClick.Add([this] { Show(shown + 1); });
    skipButton->onClick.Add([this] { Show(pages.size()); });
    Show(0);
}

/// An upright phone is narrower than the card.
void IntroPages::OnFrame() {
    const float room = object().parent()->rect()->Width() - 2 * rect().AnchoredPosition().x;
    transform().SetLocalScale(Vec3(std::min(1.0F, room / rect().Width())));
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
