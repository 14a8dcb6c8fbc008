#pragma once
/// Precompiled header of folders that use the interface, in place of `engine/base/Common.h`.

#include "engine/base/Common.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
