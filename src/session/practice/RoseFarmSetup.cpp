#include "session/practice/RoseFarmSetup.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(RoseFarmSetup, Component)

}  // namespace harvale
