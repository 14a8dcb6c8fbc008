#pragma once
/// Videos that explain the game. Each opens in the browser.

#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"

namespace harvale {

struct TutorialItem;

class HowToPlayUi : public SingletonMono<HowToPlayUi, Panel> {
    HARVALE_COMPONENT(HowToPlayUi)
protected:
    RegisteredPanel Registration() override;
    void OnOpened() override;

private:
    Needed<CardList> videos;
};

class VideoCard : public Component {
    HARVALE_COMPONENT(VideoCard)
public:
    void Show(const TutorialItem& video);

private:
    Needed<Image> videoImage;
    Needed<Text> videoTitle, videoDuration;
    Needed<Button> videoPlay;
};

}  // namespace harvale
