#pragma once
/// Gives the services below this folder what they ask of the session and of its server: sign-out, maintenance screen,
/// pictures of assets, the game's own web sites...

namespace harvale {

/// Once, before the first scene.
void ConnectSession();

}  // namespace harvale
