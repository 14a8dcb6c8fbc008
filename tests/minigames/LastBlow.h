#pragma once
/// A round is over, and the player still taps wildly: this must not close the result.

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "host/TestHost.h"

namespace harvale {

/// Presses buttons and Escape for 1 s, from 0.1 s after the result has appeared. The result must stay.
inline void HammerOn(TestHost& host, const std::string& result) {
    host.UntilVisible(result);
    host.Advance(100ms);
    Input& input = Input::Get();
    for (size_t blow = 0; blow < 30 && host.IsVisible(result); ++blow) {
        const std::vector<Ref<Button>> buttons = World::Get().FindAll<Button>();
        const RectTransform& place = *buttons[blow % buttons.size()]->object().rect();
        const Vec3 middle = place.object().transform.ToWorld(Vec3(place.LocalRect().Center(), 0));
        input.MovePointer(place.object().GetComponentInParent<Canvas>()->WorldToScreen(middle));
        input.PressButton(0);
        input.PressKey("Escape");
        host.Frames(1);
        input.ReleaseButton(0);
        input.ReleaseKey("Escape");
        host.Frames(1);
    }
    EXPECT_TRUE(host.IsVisible(result));
    host.Advance(500ms);  // the player pauses to read the result
}

}  // namespace harvale
