#pragma once
/// A part that a quest needs. Grey until the player has won it.

#include <string>

#include "engine/scene/GameObject.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class SeasonalEventRewardItemCard : public Component {
    HARVALE_COMPONENT(SeasonalEventRewardItemCard)
public:
    void Init(const std::string& itemImgUrl, const std::string& name, bool isTaskDone);

private:
    Needed<Image> itemImage;
    Needed<Text> itemName;
    Needed<GameObject> taskCompletedIndicator;
};

}  // namespace harvale
