#pragma once
/// Harvale put together: its components, its scenes, and how its features reach each other.

#include "engine/host/Program.h"

namespace harvale {

GameSetup Harvale();

}  // namespace harvale
