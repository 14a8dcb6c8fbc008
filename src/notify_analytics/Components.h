#pragma once
/// Notices inside and outside the game.

namespace harvale {

void RegisterNoticesComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectNotices();

}  // namespace harvale
