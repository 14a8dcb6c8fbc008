#pragma once
/// Shows a short text that closes by itself, in place of a toast (`PopupPanel::ShowToast`): on the world map, whose
/// scene has no `PopupPanel`, and in leaderboards.
///
///     ShowMessage::Tell("Farm not found");
///
/// The scene needs the template `core/MessageStrip` for it.

#include <string>

#include "engine/scene/Singletons.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class ShowMessage : public SingletonDestroy<ShowMessage> {
    HARVALE_COMPONENT(ShowMessage)
public:
    static constexpr double transationTime = 0.25;  ///< seconds that the closing animation takes

    void SetMessage(const std::string& message, float seconds = 5);
    static void Tell(const std::string& message) { instance()->SetMessage(message); }

private:
    Routine HideLater(float seconds);

    Ref<GameObject> messageHolder;
    Ref<Text> messageText;
    RoutineId showMessageTimer;
};

}  // namespace harvale
