#pragma once
/// What nearly every feature uses, in place of `engine/base/Common.h`. Include what you use all the same.

#include "core/ImageLoadHelper.h"
#include "core/Panel.h"
#include "core/PopupPanel.h"
#include "core/widgets/CardList.h"
#include "engine/ui/Common.h"
#include "engine/ui/Toggle.h"
