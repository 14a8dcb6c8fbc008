#pragma once
/// What the player does with the object that he has chosen.

#include <string>

#include "engine/json/Fields.h"

namespace harvale {

class DragRotHandler;

enum class LayoutMode { None, Move, Rotate, BackToBarn };
HARVALE_ENUM(LayoutMode, None, Move, Rotate, BackToBarn)

/// True for fields, trees, sheds, structures, decorations and the house if they stand on the grid. False on visited
/// farms.
bool CanBeArranged(const DragRotHandler& object);
/// The reason why an object cannot be arranged that way now, as text for the player; "" when it can.
std::string WhyNot(LayoutMode mode, const DragRotHandler& object);

}  // namespace harvale
