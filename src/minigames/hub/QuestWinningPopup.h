#pragma once
/// The player has won a part of a seasonal quest in a mini-game.

#include <functional>
#include <string>

#include "core/Panel.h"

namespace harvale {

class QuestWinningPopup : public Panel {
    HARVALE_COMPONENT(QuestWinningPopup)
public:
    /// `rewardPart` is what the server has sent with the score. `result` tells of the round, as its own screen did.
    /// `onDone`: where the player goes on.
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
