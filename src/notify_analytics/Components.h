#pragma once
/// Notices in the game, and push messages.

namespace harvale {

void RegisterNoticesComponents();
/// Starts push messages and nudges, and connects this folder to the rest of the game. Call once, before the first
/// scene.
void ConnectNotices();

}  // namespace harvale
