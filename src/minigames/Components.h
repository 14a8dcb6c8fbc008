#pragma once
/// The lake, seed drop, moles, the wheel, boxes and quests.

namespace harvale {

void RegisterMiniGamesComponents();
/// Plugs the folder into what lies below it: ports, taps on farm objects, events. Once, before the first scene.
void ConnectMiniGames();

}  // namespace harvale
