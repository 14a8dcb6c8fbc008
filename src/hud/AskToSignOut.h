#pragma once
/// The player's own sign-out, from whichever panel. A refusal leaves the session as it is.

#include "engine/scene/Coroutine.h"
#include "engine/ui/Button.h"

namespace harvale {

/// Both buttons are busy until the server has answered.
Task<> AskToSignOut(Ref<Button> signOutBtn, Ref<Button> closeBtn);

}  // namespace harvale
