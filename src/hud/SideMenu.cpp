#include "hud/SideMenu.h"

#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(SideMenu, Component, (Open, Close), isOpen, isOpening, isClosing, menuHolder,
                                      openPos, closePos, fraction, swipingSpeed)

void SideMenu::OnStart() {
    for (const Ref<Button>& button : menuHolder->object().GetComponentsInChildren<Button>(true)) {
        button->onClick.Add([this] { Close(); });
    }
    menuHolder->object().SetActive(false);
}

void SideMenu::Open() {
    if (isOpening || isClosing || isOpen) return;
    isOpen = isOpening = true;
    fraction = 0;
    PlaceAt(0);
    menuHolder->object().SetActive(true);
    OnOpened();
}

void SideMenu::Close() {
    if (isOpening || isClosing || !isOpen) return;
    isOpen = false;
    isClosing = true;
    fraction = 0;
}

void SideMenu::OnFrame() {
    if (isOpening || isClosing) return Slide();
    if (!isOpen) return;
    PlaceAt(1);  // follows changes of the window's size
    CloseIfClickedOutside();
}

void SideMenu::Slide() {
    fraction = std::min(fraction + Clock::Get().FrameSeconds() * swipingSpeed, 1.0F);
    PlaceAt(isOpening ? fraction : 1 - fraction);
    if (fraction < 1) return;
    if (isClosing) menuHolder->object().SetActive(false);
    isOpening = isClosing = false;
}

void SideMenu::PlaceAt(float part) {
    const Vec3 from = closePos->transform().Position(), to = openPos->transform().Position();
    const Vec3 place = from + (to - from) * part;
    if (glm::distance(menuHolder->transform().Position(), place) > 0.01F) menuHolder->transform().SetPosition(place);
    OnSlide(part);
}

void SideMenu::CloseIfClickedOutside() {
    const Input& input = Input::Get();
    if (!input.IsPointerHeld()) return;
    const std::optional<Vec2> point = Canvas::PointOn(*menuHolder, input.PointerPosition());
    const Vec2 size = menuHolder->Size();
    const bool isInside = point && point->x >= 0 && point->y >= 0 && point->x <= size.x && point->y <= size.y;
    if (!isInside) Close();
}

}  // namespace harvale
