#include "minigames/hub/QuestWinningPopup.h"

#include "core/ImageLoadHelper.h"
#include "hud/sharing/SharePicture.h"
#include "server/records/Rewards.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(QuestWinningPopup, Panel, questRewardImg, questWinTitleTxt, questWinMsgTxt, roundResultTxt,
                         questWinContinueBtn, questWinShareBtn, questWinPopupCloseBtn)

namespace {

struct WonPart {
    std::string name = "new part", picture = "model:mysteryBox", questWord = "prize";
};

/// Searches all quests for the part; the last match counts. Without a match, returns the general words of `WonPart`.
WonPart FindPart(const std::string& rewardPart) {
    WonPart found;
    const Shared<SeasonalEventQuest> all = AllAssetsData::instance()->seasonalEventQuest;
    if (!all) return found;
    for (const Quest& quest : all->quests) {
        for (const QuestGames& game : quest.games) {
            for (const auto& [id, part] : game.extras) {
                if (id == rewardPart) found = {part.name, part.img_url, quest.name.substr(0, quest.name.find(' '))};
            }
        }
    }
    return found;
}

}  // namespace

void QuestWinningPopup::OnStart() {
    for (const Ref<Button>& button : {questWinContinueBtn, questWinPopupCloseBtn}) {
        button->onClick.Add([this] { Leave(); });
    }
}

void QuestWinningPopup::Open(const std::string& rewardPart, const std::string& result, std::function<void()> done) {
    onDone = std::move(done);
    const WonPart part = FindPart(rewardPart);
    ImageLoadHelper::LoadImage(part.picture, questRewardImg);
    questWinTitleTxt->SetText("NEW PARTS!");
    questWinMsgTxt->SetText(
        fmt::format("You just won a {}! Find the rest and claim your {}", part.name, part.questWord));
    roundResultTxt->SetText(result);
    questWinShareBtn->onClick.RemoveAll();
    questWinShareBtn->onClick.Add([this, part] { Share(part.name, part.questWord); });
    Panel::Open();
}

void QuestWinningPopup::Share(const std::string& partName, const std::string& questWord) {
    SharePicture(questRewardImg, fmt::format("Woo Hoo! I earn {}, A new part to unlockmy new {} in #Harvale. You too "
                                             "can play and win exciting rewards.",
                                             partName, questWord));
    Leave();
}

void QuestWinningPopup::Leave() {
    Close();
    if (onDone) onDone();
}

}  // namespace harvale
