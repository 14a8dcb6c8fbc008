#pragma once
/// What a step of the tutorial does with the game's interface, by its `isUiInteraction`.

namespace harvale {

struct OnboardingInteraction;

/// Doing it again brings back what the player has closed.
void BeginInterfaceStep(const OnboardingInteraction& step);

/// It goes on with the card that the player has just opened by a tap on the farm.
bool IsAboutOpenCard(const OnboardingInteraction& step);

}  // namespace harvale
