#pragma once
/// Messages that `PopupPanel` shows, and notices that the news panel keeps.

#include <functional>
#include <string>

#include "engine/json/Fields.h"

namespace harvale {

enum class PopupMessageType { SUCCESS, FAILURE, WARNING, ACTION };  ///< ACTION keeps the look of the last message
HARVALE_ENUM(PopupMessageType, SUCCESS, FAILURE, WARNING, ACTION)

/// What the button of an action popup does; see `PopupPanel::SetAction`.
enum class PopupActionType {
    INFO,
    VIEW,
    BUY,
    FEED,
    GROW,
    GRIND,
    CONVERT,
    SELL,
    BARN,
    INVITE,
    LEARN,
    CUSTOM,
    START_KYC
};
HARVALE_ENUM(PopupActionType, INFO, VIEW, BUY, FEED, GROW, GRIND, CONVERT, SELL, BARN, INVITE, LEARN, CUSTOM, START_KYC)

struct PopupMessage {
    std::string message;
    PopupMessageType messageType = PopupMessageType::SUCCESS;

    // Only for action popups.
    std::string title;
    bool isActionRequired = false;  ///< an action popup instead of a toast
    PopupActionType actionType = PopupActionType::INFO;
    std::string asset;         ///< what the action is about: an asset's id, a page
    bool learnEnable = false;  ///< with a second button that opens `url`
    std::string url;
    bool isImageStylePopup = false;  ///< with a large picture
    std::string imagePopupImageId;

    /// For notices in the news panel: returns true once the player has dealt with the matter. The notice is then
    /// removed.
    std::function<bool()> isOver;
};

/// A notice that the news panel keeps until the player deals with it.
struct FarmActionNotice {
    PopupActionType actionType = PopupActionType::INFO;
    std::string asset, title, bdy, actBtnTxt, lrnBtnTxt;
    std::function<void()> callBack1, callBack2;
    std::function<bool()> isOver;  ///< see `PopupMessage::isOver`
};

}  // namespace harvale
