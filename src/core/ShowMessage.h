#pragma once
/// One line of text for places that do without the popup service. It goes by itself.
///
///     ShowMessage::Tell("Farm not found");
///
/// Scenes that use it hold the template `core/MessageStrip`; where there is none, nothing shows.

#include <string>

#include "engine/scene/Singletons.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class ShowMessage : public SingletonDestroy<ShowMessage> {
    HARVALE_COMPONENT(ShowMessage)
public:
    static constexpr double transationTime = 0.25;  ///< seconds that the strip takes to go

    void SetMessage(const std::string& message, float seconds = 5);
    static void Tell(const std::string& message) { instance()->SetMessage(message); }

private:
    Routine HideLater(float seconds);

    Ref<GameObject> messageHolder;
    Ref<Text> messageText;
    RoutineId showMessageTimer;
};

}  // namespace harvale
