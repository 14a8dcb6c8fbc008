#pragma once
/// A game of a quest: the parts that it hides, how many of them the player has, and the way to play it.

#include "core/widgets/CardList.h"
#include "engine/ui/Button.h"
#include "server/records/Rewards.h"

namespace harvale {

class SeasonalEventQuestCard : public Component {
    HARVALE_COMPONENT(SeasonalEventQuestCard)
public:
    /// `rewardsWon`: all parts that the player has, those of other games included.
    void Init(const QuestGames& game, const std::vector<std::string>& rewardsWon);
    /// It can be played now, and has a part that he lacks.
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
