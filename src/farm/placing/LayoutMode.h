#pragma once
/// What the player does with the object that he has chosen.

#include <string>

#include "engine/json/Fields.h"

namespace harvale {

class DragRotHandler;

enum class LayoutMode { None, Move, Rotate, BackToBarn };
HARVALE_ENUM(LayoutMode, None, Move, Rotate, BackToBarn)

/// Not on a farm that he visits, nor what stands beside the grids.
bool CanBeArranged(const DragRotHandler& object);
/// What the player is told when an object cannot be arranged that way now; "" when it can.
std::string WhyNot(LayoutMode mode, const DragRotHandler& object);

}  // namespace harvale
