#pragma once
/// Reports to analytics services, and links that lead into the game.

namespace harvale {

void RegisterAnalyticsComponents();
/// Starts this folder's services and connects them to the rest of the game. Call once, before the first scene.
void ConnectAnalytics();

}  // namespace harvale
