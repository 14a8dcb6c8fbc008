#pragma once
/// Gives the services below this folder what they ask of the session: sign-out, maintenance screen, pictures of
/// assets...

namespace harvale {

/// Once, before the first scene.
void ConnectSession();

}  // namespace harvale
