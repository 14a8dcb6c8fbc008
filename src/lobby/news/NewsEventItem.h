#pragma once
/// A row of the news panel: a piece of news, an event, or a notice of the farm with what can be done about it.

#include "core/PopupMessage.h"
#include "engine/ui/Button.h"

namespace harvale {

struct NewsEvent;

class NewsEventItem : public Component {
    HARVALE_COMPONENT(NewsEventItem)
public:
    void InitNewsEventsItem(const NewsEvent& news);

    // For notices. Their buttons also remove the row, except for the one that starts the identity check.
    void InitFarmNotificationItem(const PopupMessage& notice);
    void InitFarmActionNotificationItem(const FarmActionNotice& notice);
    bool IsOver() const { return isOver && isOver(); }
    bool SaysTheSameAs(const NewsEventItem& other) const;

protected:
    Needed<Button> infoBtn, redirectBtn;

private:
    void ShowWords(const std::string& header, const std::string& text);
    void UpdateNotificationImage(PopupActionType actionType);
    /// Makes the button open a page inside the game. Hides the button if `page` is "".
    void LeadTo(const Ref<Button>& button, const std::string& page);
    void OfferCustomAction(const FarmActionNotice& notice);
    void OfferToDismiss(std::function<void()> before = {});
    void Remove();

    Needed<Image> image;
    Needed<Text> headerTxt, subTxt;
    Ref<Button> dismissBtn;  ///< only for notices
    std::function<bool()> isOver;
};

}  // namespace harvale
