#pragma once
/// The XP panel: the player's level with the ones before and after it, the best players, and a page that explains XP.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "lobby/levels/XPRank.h"

namespace harvale {

class XPLevelUpDetailedView : public SingletonMono<XPLevelUpDetailedView, Panel> {
    HARVALE_COMPONENT(XPLevelUpDetailedView)
protected:
    void OnStart() override;
    void OnOpened() override;

private:
    void OnTab(bool isOn);
    Routine LockTabs();
    Task<> LoadLeaderboard();

    Needed<Toggle> xpLevelUpDetailedBtn, leaderboardsDetailedBtn, xpAboutDetailedBtn;
    Needed<CanvasGroup> tabs;
    std::vector<Ref<XPRank>> ranks;  ///< one on each page
    Needed<CardList> leaderboardCards;
    Needed<GameObject> loadingPanel;
    Needed<GameObject> loadError;
    Needed<Button> tryAgainBtn;
    bool isLeaderboardDataLoaded = false;
    Latest loads{*this};
};

}  // namespace harvale
