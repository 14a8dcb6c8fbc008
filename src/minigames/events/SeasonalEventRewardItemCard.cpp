#include "minigames/events/SeasonalEventRewardItemCard.h"

#include "core/ImageLoadHelper.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SeasonalEventRewardItemCard, Component, itemImage, itemName, taskCompletedIndicator)

void SeasonalEventRewardItemCard::Init(const std::string& itemImgUrl, const std::string& name, bool isTaskDone) {
    ImageLoadHelper::LoadImage(itemImgUrl, itemImage, 300, true);
    itemImage->SetGrey(!isTaskDone);
    itemName->SetText(name);
    taskCompletedIndicator->SetActive(isTaskDone);
}

}  // namespace harvale
