#include "hud/PortfolioUi.h"

#include "core/HV_Timer.h"
#include "core/ports/ShownFarm.h"
#include "engine/text/Numbers.h"
#include "host/TestHost.h"
#include "session/AllAssetsData.h"
#include "session/MyFundsData.h"

namespace harvale {
namespace {

TEST(PortfolioUi, TellsTheWorthAndUnfoldedTheTokensAndTheServersTime) {
    TestHost host{{.hasSession = true}};
    host.GoToFarm();
    const std::string tokens = "PortfolioUi.gcBalanceTxt";
    host.SetBalance("hvx", 5000);
    host.UntilText("PortfolioUi.portfolioValueTxt", NumberText(MyFundsData::instance()->GetPortfolio()), 5s);

    host.Tap("PortfolioUi.portfolioBtn");
    host.Advance(500ms);
    EXPECT_EQ(host.Text(tokens), "5000.00");
    EXPECT_EQ(host.Text("PortfolioUi.hvTimeTxt"), HV_Timer::instance()->GetCurrentTime().Text("HH:mm"));
    host.SetBalance("hvx", 13.3);
    host.Frames(1);
    EXPECT_EQ(host.Text(tokens), "13.30") << "while it is looked at";

    host.Tap("PortfolioUi.walletPanelBtn");
    host.UntilVisible("WalletPanelUi.closeBtn");
    EXPECT_FALSE(PortfolioUi::instance()->isPortfolioSelected);
    host.Tap("WalletPanelUi.closeBtn");
    host.Advance(1s);

    shownFarm = FarmType::COPLAYER_FARM;
    AllAssetsData::instance()->updateAssetBalance("hvx", 7, 0);
    PortfolioUi::instance()->PortfolioExpandView();
    EXPECT_EQ(host.Text(tokens), "13.30") << "a visitor's tokens are not counted";
    shownFarm = FarmType::ROSE_FARM;
    PortfolioUi::instance()->PortfolioExpandView();
    EXPECT_EQ(host.Text(tokens), "7.00") << "the practice farm's own";
}

}  // namespace
}  // namespace harvale
