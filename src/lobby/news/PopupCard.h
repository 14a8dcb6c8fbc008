#pragma once
/// A notice as a card of `PopupStack`. Its buttons also remove the card, as they do with rows of the news panel.

#include "lobby/news/NewsEventItem.h"

namespace harvale {

class PopupCard : public NewsEventItem {
    HARVALE_COMPONENT(PopupCard)
public:
    void InitPopupMessageCard(const PopupMessage& message);
    void InitPopupDialogueCard(const FarmActionNotice& notice);

private:
    Needed<Image> popupBorderImage;
};

}  // namespace harvale
