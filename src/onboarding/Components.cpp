#include "onboarding/Components.h"

#include "engine/scene/ComponentType.h"

namespace harvale {

void RegisterOnboardingComponents() {}

void ConnectOnboarding() {}

}  // namespace harvale
