#pragma once
/// A card for one game of a quest: the parts to win in it, how many of them the player has, and a button to play.

#include "core/widgets/CardList.h"
#include "engine/ui/Button.h"
#include "server/records/Rewards.h"

namespace harvale {

class SeasonalEventQuestCard : public Component {
    HARVALE_COMPONENT(SeasonalEventQuestCard)
public:
    /// `rewardsWon`: all parts that the player has, those of other games included.
    void Init(const QuestGames& game, const std::vector<std::string>& rewardsWon);
    /// True when the game can be played now and the player lacks one of its parts.
    bool HasSomethingToWin() const;
    void MarkAsNext(bool isNext);

protected:
    void OnStart() override;

private:
    void ShowWindow(const QuestGames& game);

    Needed<CardList> questRewardItemsHolder;
    Needed<Image> progressBar;
    Needed<Text> progressTxt, questGameNameTxt;
    Needed<Button> playNowBtn;
    int miniGameId = 0;
};

}  // namespace harvale
