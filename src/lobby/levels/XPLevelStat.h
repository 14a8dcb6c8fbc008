#pragma once
/// One level: its badge, its number and its league.

#include "engine/ui/Graphic.h"

namespace harvale {

class XPLevelStat : public Component {
    HARVALE_COMPONENT(XPLevelStat)
public:
    void Show(const std::string& badgeUrl, int level, const std::string& league);

private:
    Ref<Image> badgeImage;
    Needed<Text> levelNoText, leagueText;
};

}  // namespace harvale
