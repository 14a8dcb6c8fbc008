#pragma once
/// The popup for a part of a seasonal quest that the player has won in a mini-game.

#include <functional>
#include <string>

#include "core/Panel.h"

namespace harvale {

class QuestWinningPopup : public Panel {
    HARVALE_COMPONENT(QuestWinningPopup)
public:
    /// `rewardPart`: id of the part, from the server's reply to the score. `result`: text of the round's result screen,
    /// which this popup replaces. `onDone`: called when the player leaves the popup.
    void Open(const std::string& rewardPart, const std::string& result, std::function<void()> onDone);

protected:
    void OnStart() override;

private:
    void Share(const std::string& partName, const std::string& questWord);
    void Leave();

    Needed<Image> questRewardImg;
    Needed<Text> questWinTitleTxt, questWinMsgTxt, roundResultTxt;
    Needed<Button> questWinContinueBtn, questWinShareBtn, questWinPopupCloseBtn;
    std::function<void()> onDone;
};

}  // namespace harvale
