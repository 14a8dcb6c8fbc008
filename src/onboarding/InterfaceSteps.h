#pragma once
/// Changes to the game's interface that steps of the tutorial make. A step names its change in `isUiInteraction`.

namespace harvale {

struct OnboardingInteraction;

/// Makes the step's change. A second call opens again what the player has closed.
void BeginInterfaceStep(const OnboardingInteraction& step);

/// True when the step is about the card that the player has just opened on the farm.
bool IsAboutOpenCard(const OnboardingInteraction& step);

}  // namespace harvale
