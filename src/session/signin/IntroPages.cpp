#include "session/signin/IntroPages.h"

#include <algorithm>

namespace harvale {

HARVALE_DEFINE_COMPONENT(IntroPages, Component, pages, nextButton, skipButton, cardSpace)

void IntroPages::OnStart() {
    nextButton->onClick.Add([this] { Show(shown + 1); });
    skipButton->onClick.Add([this] { Show(pages.size()); });
    Show(0);
}

/// Shrinks the intro to the space beside the sign-in card, or to the width of an upright phone, where it stands below.
void IntroPages::OnFrame() {
    const RectTransform& page = *object().parent()->rect();
    const float left = rect().AnchoredPosition().x, right = page.Width() < page.Height() ? left : cardSpace;
    transform().SetLocalScale(Vec3(std::min(1.0F, (page.Width() - left - right) / rect().Width())));
}

void IntroPages::Show(size_t page) {
    if (page >= pages.size()) return object().SetActive(false);  // keeps the last page, which shows while it fades
    shown = page;
    for (size_t i = 0; i < pages.size(); ++i) pages[i]->SetActive(i == page);
    const bool isLast = page + 1 == pages.size();
    nextButton->SetCaption(isLast ? "Let's go" : "Next");
    skipButton->object().SetActive(!isLast);
}

}  // namespace harvale
