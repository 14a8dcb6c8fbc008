#pragma once
/// A notice as a card of the stack. Whatever the player does with it takes it away.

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
