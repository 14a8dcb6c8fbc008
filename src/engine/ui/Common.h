#pragma once
/// What nearly every file above the interface uses, in place of `engine/base/Common.h`. Include what you use all the
/// same.

#include "engine/base/Common.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
