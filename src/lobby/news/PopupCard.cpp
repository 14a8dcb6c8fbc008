#include "lobby/news/PopupCard.h"

#include "core/PopupPanel.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PopupCard, NewsEventItem, popupBorderImage)

void PopupCard::InitPopupMessageCard(const PopupMessage& message) {
    InitFarmNotificationItem(message);
    if (message.learnEnable) infoBtn->onClick.Add([] { PopupPanel::instance()->Close(); });
    if (message.messageType == PopupMessageType::SUCCESS) popupBorderImage->SetStyle("popup.success");
    if (message.messageType == PopupMessageType::FAILURE) popupBorderImage->SetStyle("popup.failure");
}

void PopupCard::InitPopupDialogueCard(const FarmActionNotice& notice) {
    InitFarmActionNotificationItem(notice);
}

}  // namespace harvale
