#include "hud/LobbyPortfolioDetailedView.h"

#include "core/WebView.h"
#include "engine/text/Numbers.h"
#include "hud/Lobby.h"
#include "hud/LobbyPortfolio.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/MyFundsData.h"
#include "session/ValueInUsdt.h"

namespace harvale {
namespace {

void ShowMoney(const Ref<Text>& label, double value) {
    label->SetText("$" + Lobby::ConvertToDecimals(value, false));
}

double ValueOwned(std::string_view currency) {
    return ValueInUsdt(AllAssetsData::instance()->GetTotalBal(currency), currency);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(LobbyPortfolioDetailedView, Panel, totalPortfolioValueText, hvxValueText, usdtValueText,
                         trxValueText, otherAssetsValueText, portfolioDifferenceText, hvxButton, usdtButton, trxButton)

void LobbyPortfolioDetailedView::OnStart() {
    hvxButton->onClick.Add([] { WebView::instance()->OpenBuy(std::string(AssetIds::HVX)); });
    usdtButton->onClick.Add([] { WebView::instance()->OpenBuy(std::string(AssetIds::USDT)); });
    trxButton->onClick.Add([] { WebView::instance()->OpenBuy(std::string(AssetIds::TRON)); });
}

void LobbyPortfolioDetailedView::OnSecond() {
    if (isOpened) ShowValues();
}

void LobbyPortfolioDetailedView::ShowValues() const {
    const double total = MyFundsData::GetPortfolio();
    const double hvx = ValueOwned(AssetIds::HVX), usdt = ValueOwned(AssetIds::USDT), trx = ValueOwned(AssetIds::TRON);
    ShowMoney(totalPortfolioValueText, total);
    ShowMoney(hvxValueText, hvx);
    ShowMoney(usdtValueText, usdt);
    ShowMoney(trxValueText, trx);
    ShowMoney(otherAssetsValueText, total - (hvx + usdt + trx));

    const double change = LobbyPortfolio::instance()->GetPortfolioDifference();
    portfolioDifferenceText->object().SetActive(change > 0);
    portfolioDifferenceText->SetText(FormatNumber(change, "0.00") + "%");
}

}  // namespace harvale
