#include "hud/LobbyPortfolio.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/ScopedFlag.h"
#include "engine/text/Numbers.h"
#include "hud/Lobby.h"
#include "hud/LobbyPortfolioDetailedView.h"
#include "server/HV_Requests.h"
#include "session/MyFundsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(LobbyPortfolio, Component, portfolioValueText, percentageValueText, plusButton, stripButton,
                         currentPortfolioValue, portfolioDifference)

void LobbyPortfolio::OnStart() {
    for (const Ref<Button>& button : {plusButton, stripButton}) {
        button->onClick.Add([] { LobbyPortfolioDetailedView::instance()->Open(); });
    }
    percentageValueText->object().SetActive(false);
    Listen(*MyFundsData::UpdatePortfolioValue, [this](double portfolio) { UpdatePortfolioValue(portfolio); });
    Listen(Lobby::instance()->onRenewed, [this] { EnablePortfolio(); });
}

void LobbyPortfolio::UpdatePortfolioValue(double portfolio) {
    currentPortfolioValue = portfolio;
    portfolioValueText->SetText("$" + Lobby::ConvertToDecimals(portfolio, false));
}

void LobbyPortfolio::EnablePortfolio() {
    UpdatePortfolioValue(MyFundsData::instance()->GetPortfolio());
    if (!isOldPortfolioValueUpdated && !isAsking) Run(LoadOlderValue());
}

/// Loads the stored value once in each scene. After a failure, the next `onRenewed` tries again.
Task<> LobbyPortfolio::LoadOlderValue() {
    const ScopedFlag asking(isAsking);
    const auto reply = co_await HV_Requests::instance()->GetOldPortfolioValue();
    const std::optional<double> older = reply.success && reply.result ? ParseNumber(*reply.result) : std::nullopt;
    if (!older) {
        Log::Warning("Error on fetching the old portfolio value: {}", reply.statusMessage);
        co_return;
    }
    if (!HasObject()) co_return;
    isOldPortfolioValueUpdated = true;
    // Avoids a division by 0.
    if (currentPortfolioValue == 0) co_return;
    portfolioDifference = (currentPortfolioValue - *older) / std::abs(currentPortfolioValue) * 100;
    ShowDifference();
}

void LobbyPortfolio::ShowDifference() {
    const std::string percent = FormatNumber(std::abs(portfolioDifference), "0.00") + "%";
    percentageValueText->object().SetActive(true);
    if (portfolioDifference == 0) return percentageValueText->ShowWithoutSign(percent);
    percentageValueText->Show((portfolioDifference < 0 ? "-" : "+") + percent);
}

}  // namespace harvale
