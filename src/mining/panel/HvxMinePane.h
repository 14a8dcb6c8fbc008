#pragma once
/// The pane beside the cards of extracts and goods: the player sets how many to use up, and sees the HVX that they
/// give.

#include "core/widgets/Amount.h"
#include "core/widgets/CardList.h"
#include "mining/panel/HvxMineCard.h"

namespace harvale {

class HvxMinePane : public Component {
    HARVALE_COMPONENT(HvxMinePane)
public:
    static constexpr int MOST_AT_ONCE = 10000;

    void Show(const HvxMineCard& card);
    /// Hides the pane and deselects its card.
    void Close();
    /// Call it after a change of the card's value or of the balances.
    void Refresh();
    /// Sets the smallest quantity that can be mined. For the tutorial.
    void AskFor(int quantity);

    Needed<Button> samc_mineBtn;
    Needed<Amount> samc_qty;

protected:
    void OnCreate() override;

private:
    static const HvxMineCard& Chosen();
    void ShowQuantity(int qty);
    /// Shows what the barn has. False when it isn't enough.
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
