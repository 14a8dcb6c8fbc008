#pragma once
/// Beside the cards of extracts and goods: how many of the chosen one are used up, and what comes out of it.

#include "core/widgets/Amount.h"
#include "core/widgets/CardList.h"
#include "mining/panel/HvxMineCard.h"

namespace harvale {

class HvxMinePane : public Component {
    HARVALE_COMPONENT(HvxMinePane)
public:
    static constexpr int MOST_AT_ONCE = 10000;

    void Show(const HvxMineCard& card);
    /// Its card is chosen no more.
    void Close();
    /// What the card gives has changed, or what the barn holds.
    void Refresh();
    /// The tutorial wants so many.
    void AskFor(int quantity);

    Needed<Button> samc_mineBtn;
    Needed<Amount> samc_qty;

protected:
    void OnCreate() override;

private:
    static const HvxMineCard& Chosen();
    void ShowQuantity(int qty);
    /// False when the barn has too little.
    bool ShowWhatIsThere(const HvxMineCard& card, int qty);
    Task<> Start();

    Needed<Button> samc_closeBtn, samc_infoBtn;
    Needed<Image> samc_assetImg;
    Needed<Text> samc_assetNameTxt, samc_hvxValueTxt, samc_totalAssetValueTxt, samc_totalHvxTxt;
    Needed<GameObject> samc_qtyTxtObj, samc_question, samc_plusBtnHolder;  // for extracts only
    Needed<CardList> samc_requiredGoods;                                   // for goods only
    Needed<GameObject> enterQtyTooltip;
    Needed<Text> samc_mineBtnTxt, samc_mineEstTxt;
    Needed<GameObject> samc_mineEst, samc_insufficientWarningTxtObj;
    int least = 1;
};

}  // namespace harvale
