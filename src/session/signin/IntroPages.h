#pragma once
/// The pages that welcome a player on a fresh install. The last page's button closes the intro, and a small button
/// skips the rest.

#include "engine/ui/Button.h"

namespace harvale {

class IntroPages : public Component {
    HARVALE_COMPONENT(IntroPages)
public:
    std::vector<Ref<GameObject>> pages;
    Needed<Button> nextButton, skipButton;
    float cardSpace = 0;  ///< width that the sign-in card takes

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void Show(size_t page);
    size_t shown = 0;
};

}  // namespace harvale
