#include "core/HidesBehindToast.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(HidesBehindToast, Component)

}  // namespace harvale
