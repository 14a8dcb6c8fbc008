#include "core/widgets/IgnoresEarlyTaps.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Pointer.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(IgnoresEarlyTaps, Component)

Routine IgnoresEarlyTaps::Wait() {
    const Ref<CanvasGroup> group = object().GetOrAddComponent<CanvasGroup>();
    group->takesTaps = false;
    co_await Seconds(0.7);
    co_await Until(&Pointer::IsResting);
    group->takesTaps = true;
}

}  // namespace harvale
