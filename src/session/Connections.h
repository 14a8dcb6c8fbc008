#pragma once
/// Assigns the functions of core/ports that lower folders call to reach the session and its server: sign-out,
/// maintenance screen, pictures of assets, the game's own web sites...

namespace harvale {

/// Call once, before the first scene.
void ConnectSession();

}  // namespace harvale
