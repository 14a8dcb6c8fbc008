#pragma once
/// The tutorial on the practice farm and the first visit to the own one.

namespace harvale {

void RegisterOnboardingComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectOnboarding();

}  // namespace harvale
