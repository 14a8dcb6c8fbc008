#pragma once
/// Precompiled header of all features, with what nearly every one of them uses. Files still include what they need.

#include "core/ImageLoadHelper.h"
#include "core/Panel.h"
#include "core/PopupPanel.h"
#include "core/widgets/CardList.h"
#include "engine/ui/Common.h"
#include "engine/ui/Toggle.h"
