#pragma once
/// What is told to analytics services, and links that lead into the game.

namespace harvale {

void RegisterAnalyticsComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectAnalytics();

}  // namespace harvale
