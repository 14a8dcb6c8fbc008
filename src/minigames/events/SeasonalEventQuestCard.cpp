#include "minigames/events/SeasonalEventQuestCard.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/HV_Timer.h"
#include "minigames/events/SeasonalEventPanel.h"
#include "minigames/events/SeasonalEventRewardItemCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SeasonalEventQuestCard, Component, questRewardItemsHolder, progressBar, progressTxt,
                         questGameNameTxt, playNowBtn, miniGameId)

void SeasonalEventQuestCard::OnStart() {
    playNowBtn->onClick.Add([this] { SeasonalEventPanel::OpenMiniGame(miniGameId); });
}

void SeasonalEventQuestCard::Init(const QuestGames& game, const std::vector<std::string>& rewardsWon) {
    miniGameId = game.mini_game_id;
    questGameNameTxt->SetText(game.game_text);
    int won = 0;
    questRewardItemsHolder->Show<SeasonalEventRewardItemCard>(
        game.extras, [&](SeasonalEventRewardItemCard& card, const auto& entry) {
            const auto& [id, part] = entry;
            const bool isWon = std::find(rewardsWon.begin(), rewardsWon.end(), id) != rewardsWon.end();
            card.Init(part.img_url, part.name, isWon);
            won += isWon;
        });
    const int all = int(questRewardItemsHolder->Count());
    progressBar->SetFillAmount(all > 0 ? float(won) / float(all) : 0);
    progressTxt->SetText(fmt::format("{}/{}", won, all));
    ShowWindow(game);
}

bool SeasonalEventQuestCard::HasSomethingToWin() const {
    return playNowBtn->isInteractable() && progressBar->FillAmount() < 1;
}

void SeasonalEventQuestCard::MarkAsNext(bool isNext) {
    playNowBtn->GetComponent<Image>()->SetStyle(isNext ? "button.marigold" : "button.quiet");
}

/// Lets the player play only between the game's start and end. Times that can't be read count as passed.
void SeasonalEventQuestCard::ShowWindow(const QuestGames& game) {
    const Ref<HV_Timer> clock = HV_Timer::instance();
    const int sinceStart = clock->GetCurrentTimeDiffInMin(game.start_at);
    const bool isOver = clock->GetCurrentTimeDiffInMin(game.end_at) > 0;
    playNowBtn->SetInteractable(sinceStart >= 0 && !isOver);
    if (sinceStart < 0)
        playNowBtn->SetCaption("Unlocks in " + HV_Timer::GetShortTimeInMinTextFromMin(-sinceStart));
    else
        playNowBtn->SetCaption(isOver ? "Locked" : "Play Now");
}

}  // namespace harvale
