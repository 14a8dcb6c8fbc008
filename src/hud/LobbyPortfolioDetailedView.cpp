#include "hud/LobbyPortfolioDetailedView.h"

#include "core/WebView.h"
#include "engine/text/Numbers.h"
#include "hud/Lobby.h"
#include "hud/LobbyPortfolio.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"

namespace harvale {
namespace {

void ShowMoney(const Ref<Text>& label, double value) {
    label->SetText("$" + Lobby::ConvertToDecimals(value, false));
}

}  // namespace

HARVALE_DEFINE_COMPONENT(LobbyPortfolioDetailedView, Panel, totalPortfolioValueText, hvxValueText, usdtValueText,
                         trxValueText, otherAssetsValueText, portfolioDifferenceText, hvxButton, usdtButton, trxButton)

void LobbyPortfolioDetailedView::OnStart() {
    hvxButton->onClick.Add([] { WebView::instance()->OpenBuy(std::string(AssetIds::HVX)); });
    usdtButton->onClick.Add([] { WebView::instance()->OpenBuy(std::string(AssetIds::USDT)); });
    trxButton->onClick.Add([] { WebView::instance()->OpenBuy(std::string(AssetIds::TRON)); });
}

void LobbyPortfolioDetailedView::OnOpened() {
    const double total = LobbyPortfolio::instance()->GetPortfolioValue();
    const double hvx = ValueInUsdt(AssetIds::HVX), usdt = ValueInUsdt(AssetIds::USDT),
                 trx = ValueInUsdt(AssetIds::TRON);
    ShowMoney(totalPortfolioValueText, total);
    ShowMoney(hvxValueText, hvx);
    ShowMoney(usdtValueText, usdt);
    ShowMoney(trxValueText, trx);
    ShowMoney(otherAssetsValueText, total - (hvx + usdt + trx));

    const double change = LobbyPortfolio::instance()->GetPortfolioDifference();
    portfolioDifferenceText->object().SetActive(change > 0);
    portfolioDifferenceText->SetText(FormatNumber(change, "0.00") + "%");
}

double LobbyPortfolioDetailedView::ValueInUsdt(std::string_view currency) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    double value = catalogue->GetTotalBal(currency);
    std::string next(currency);
    // More steps than there are assets: the prices go round in a circle.
    for (size_t steps = 0; steps <= catalogue->allAssets.size(); ++steps) {
        if (next == AssetIds::USDT) return value;
        const Shared<AssetDetails> asset = catalogue->GetAssetDetails(next);
        if (!asset) return 0;
        value *= asset->price;
        next = asset->currency;
    }
    return 0;
}

}  // namespace harvale
