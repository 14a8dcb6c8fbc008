#pragma once
/// The feed mill: crops and fruit become feed at players' mills. Three steps lead to an order (feed, amount, mill); a
/// second tab shows the running ones.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/Amount.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "core/widgets/Steps.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "production/mill/ActiveGrindings.h"
#include "production/mill/GrindingRules.h"

namespace harvale {

class NewGrindingManager : public SingletonMono<NewGrindingManager, Panel> {
    HARVALE_COMPONENT(NewGrindingManager)
public:
    /// Handles a tap on a card. `cropId` is the crop on the card, or the usual crop for the feed on the card.
    void OnClickCrop(const std::string& cropId);

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    /// In the tutorial `NewUserMillOnboarding` opens instead.
    bool OnOpening() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnHidden() override;

private:
    enum class Step { Feed, Amount, Mill };

    void ShowStep(Step next);
    void OnClickNext();
    void OnClickBack();
    void ShowFeeds();
    void ShowCrops();
    void ShowAmount();
    void FollowBalance(const std::string& assetId);

    void RefreshPane();
    void CheckMiniAmtAvailableGrind();
    void ShowConfirm(const GrindingOffer& offer);

    Task<> GetAllMills();
    void ShowMills(std::vector<MillOffer> offered, const std::string& textForNone);
    Maybe<MillOffer> ChosenMill() const;
    Task<> RequestGrinding(MillOffer offer);
    void FocusOnMill() const;
    void ShowIntro();

    Needed<Toggle> newMakeFeedbtn, activeGrindingBtn;
    Needed<ActiveGrindings> activeGrindings;
    Needed<GameObject> activeCount;
    Needed<Button> infoBtn;
    Needed<Panel> rulesPanel, onBoardingHolder;
    Needed<GameObject> continueBtn, meadow;

    Needed<Steps> steps;
    Needed<Text> stepTitle;
    Needed<CardList> cropCards;
    Needed<GameObject> leastHint;
    Needed<GameObject> amountBox;
    Needed<Text> amountHint;
    Needed<Amount> amount;
    Needed<GameObject> millSelectPanel, loader;
    Needed<CardList> millRows;
    Needed<Text> noMillTxt;
    Needed<RetryStrip> millsError;

    Needed<Image> cropImg, feedImg;
    Needed<GameObject> orderFacts, estimate;
    Needed<Text> feedAboutTxt, giveTxt, getTxt, feeTxt, feedTimeRequiredText;
    Needed<Button> feedStartBtn, backBtn;

    Step step = Step::Feed;
    std::string selectedCropId = "coc";
    Latest millLists{*this};
    bool isOrdering = false;
    std::vector<MillOffer> mills;  // in the order of their rows
};

}  // namespace harvale
