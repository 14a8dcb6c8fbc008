#pragma once
/// Components of the tutorial on the practice farm, and of the intro on the player's own farm.

namespace harvale {

void RegisterOnboardingComponents();
/// Registers this folder's functions for ports, through which other folders call it. Call this once, before the first
/// scene.
void ConnectOnboarding();

}  // namespace harvale
