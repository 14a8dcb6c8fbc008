#pragma once
/// A place or a player in a list of prizes, and what there was to win.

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

/// "1st"
std::string Ordinal(int number);

}  // namespace harvale
