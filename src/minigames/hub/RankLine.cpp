#include "minigames/hub/RankLine.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(RankLine, Component, label, value)

void RankLine::Show(const std::string& who, const std::string& prize) {
    label->SetText(who);
    value->SetText(prize);
}

std::string Ordinal(int number) {
    const bool isTeen = number / 10 % 10 == 1;
    const int last = isTeen ? 0 : number % 10;
    return std::to_string(number) + (last == 1 ? "st" : last == 2 ? "nd" : last == 3 ? "rd" : "th");
}

}  // namespace harvale
