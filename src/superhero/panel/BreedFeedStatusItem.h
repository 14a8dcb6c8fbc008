#pragma once
/// A day of a breeding, and whether its egg was fed.

#include "engine/ui/Graphic.h"

namespace harvale {

class BreedFeedStatusItem : public Component {
    HARVALE_COMPONENT(BreedFeedStatusItem)
public:
    void Init(const std::string& date, bool isFed);

private:
    Needed<Text> dateTxt, feedStatusTxt;
    Color fedColor, notFedColor;
};

}  // namespace harvale
