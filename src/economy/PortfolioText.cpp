#include "economy/PortfolioText.h"

#include "engine/scene/GameObject.h"
#include "engine/text/Numbers.h"
#include "session/MyFundsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PortfolioText, Component)

void PortfolioText::OnCreate() {
    Listen(*MyFundsData::UpdatePortfolioValue, [this](double portfolio) { UpdatePortfolioValue(portfolio); });
}

void PortfolioText::OnEnable() {
    if (MyFundsData::exists()) UpdatePortfolioValue(MyFundsData::instance()->GetPortfolio());
}

void PortfolioText::UpdatePortfolioValue(double portfolio) {
    object().GetComponentInChildren<Text>(true)->SetText(NumberText(portfolio) + " USDT");
}

}  // namespace harvale
