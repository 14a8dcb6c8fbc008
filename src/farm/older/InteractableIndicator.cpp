#include "farm/older/InteractableIndicator.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(InteractableIndicator, Component)

}  // namespace harvale
