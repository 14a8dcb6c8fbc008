#pragma once
/// A row in a list of prizes or prices: a place, a player or a spin, and the amount.

#include <string>

#include "engine/ui/Graphic.h"

namespace harvale {

class RankLine : public Component {
    HARVALE_COMPONENT(RankLine)
public:
    void Show(const std::string& who, const std::string& prize);

private:
    Needed<Text> label, value;
};

/// The ordinal of a number, such as "1st".
std::string Ordinal(int number);

}  // namespace harvale
