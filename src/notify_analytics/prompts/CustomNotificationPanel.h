#pragma once
/// A notice that the server describes: a picture, perhaps with words and buttons. It waits until no panel is open, and
/// shows a few times at most until the player signs out.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"

namespace harvale {

struct CustomNotification;

class CustomNotificationPanel : public SingletonMono<CustomNotificationPanel, Panel> {
    HARVALE_COMPONENT(CustomNotificationPanel)
protected:
    void OnStart() override;
    void OnLateFrame() override;

private:
    /// False when the server has chosen no layout for the notice.
    bool ShowLayout(const CustomNotification& notice);
    void SetButton(const Ref<Button>& button, const std::string& words, std::function<void()> action);
    Routine Reveal(int minutes, std::string countKey);

    Needed<Image> image;
    Needed<Text> heading, subHeading;
    Needed<GameObject> buttons;
    Needed<Button> button1, button2;
    bool isPoster = false;  // the notice is a picture without text or buttons
    Vec2 posterSize{0};     // maximum size of such a picture
    Vec4 posterPadding{0};
};

}  // namespace harvale
