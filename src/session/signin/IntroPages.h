#pragma once
/// The pages that welcome a player on a fresh install. The last one's button closes them, and a small one skips the
/// others.

#include "engine/ui/Button.h"

namespace harvale {

class IntroPages : public Component {
    HARVALE_COMPONENT(IntroPages)
public:
    std::vector<Ref<GameObject>> pages;
    Needed<Button> nextButton, skipButton;
    float cardSpace = 0;  ///< what the sign-in card needs of the page's width

protected:
    void OnStart() override;
    void OnFrame() override;

private:
    void Show(size_t page);
    size_t shown = 0;
};

}  // namespace harvale
