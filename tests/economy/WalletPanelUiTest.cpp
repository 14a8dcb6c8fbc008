// The wallet: currencies, ways to buy them, and deposit addresses that never get mixed up.

#include "economy/wallet/WalletPanelUi.h"

#include <gmock/gmock.h>

#include "economy/BarnTest.h"
#include "economy/identity/WithdrawalNeeds.h"
#include "economy/wallet/WalletCurrencyBtn.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

using testing::HasSubstr;

class WalletPanelUiTest : public BarnTest {
protected:
    WalletPanelUiTest() { Open(); }
    void Open() {
        PanelRegistry::Open(PanelNames::WALLET);
        host.Advance(500ms);
        host.UntilVisible("text:TRX");
    }
};

class SlowWalletTest : public BarnTest {};

TEST_F(SlowWalletTest, NoCurrencyCanBeOpenedBeforeThereIsOne) {
    host.server.Hold("*public/currencies");
    PanelRegistry::Open(PanelNames::WALLET);
    host.Advance(500ms);
    EXPECT_FALSE(host.IsVisible("WalletPanelUi.openCurrencyBtn"));
    host.Release("*public/currencies");
    host.UntilVisible("WalletPanelUi.openCurrencyBtn");
}

TEST_F(WalletPanelUiTest, OneCurrencyOpensOneStepDeep) {
    EXPECT_THAT(WordsIn("WalletPanelUi.currenciesListPanel"), HasSubstr("USDT|"));
    const WalletCurrency trx = *FindBy(WalletPanelUi::instance()->Currencies(), &WalletCurrency::id, "trx");
    host.Tap("text:USDT");
    WalletPanelUi::instance()->SelectCurrency(trx);  // as by a quick second tap
    host.Frames(2);
    EXPECT_EQ(host.Text("WalletPanelUi.currencyActionHeader"), "USDT wallet");
    EXPECT_FALSE(host.IsVisible("WalletBuying.buyOnExchangeBtn")) << "everything else is paid with it";
    host.Tap("text:By card");
    EXPECT_FALSE(host.IsEnabled("WalletBuying.openCardPurchaseBtn"));
    host.Tap("WalletBuying.termsConditionsToggle");
    host.Advance(1s);
    host.Tap("WalletBuying.openCardPurchaseBtn");
    host.Advance(100ms);
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr("currency=usdt"));
    EXPECT_EQ(host.Setting("WalletOpenInWebTerms"), 1);
    WalletPanelUi::instance()->GoBack();
    host.Frames(2);
    EXPECT_TRUE(host.IsVisible("WalletPanelUi.currenciesListPanel"));
}

TEST_F(WalletPanelUiTest, TheListFollowsTheBalancesAsItsCardDoes) {
    host.SetBalance("hvx", 99);
    host.Frames(2);
    EXPECT_EQ(host.Text("WalletCurrencyBtn{0}.idTxt"), "HVX");
    EXPECT_EQ(host.Text("WalletCurrencyBtn{0}.totalTxt"), "99.00");
}

TEST_F(WalletPanelUiTest, ASlowAddressNeverShowsAtAnotherCurrency) {
    host.server.Hold("*deposit_address/usdt", 0);
    host.Tap("text:USDT");
    host.Tap("text:Deposit");
    host.Frames(2);
    host.Tap("WalletDeposit.depositNetworkBtn");
    WalletPanelUi::instance()->GoBack();
    host.Frames(2);
    host.Tap("text:HVX");
    host.Tap("text:Deposit");
    host.Frames(5);
    host.Release("*deposit_address/usdt");
    host.Frames(5);
    const std::string usdt = WalletDeposit::AddressOf("usdt"), hvx = WalletDeposit::AddressOf("hvx");
    EXPECT_THAT(usdt, testing::StartsWith("T"));
    EXPECT_EQ(host.Text("WalletDeposit.depositAddressTxt"), hvx);
    EXPECT_FALSE(host.IsVisible("WalletPanelUi.popupView"));

    host.Tap("WalletDeposit.depositNetworkBtn");
    host.Frames(2);
    EXPECT_FALSE(host.IsEnabled("WalletDeposit.depositAlertPopupContinueBtn"));
    host.Tap("WalletDeposit.depositAlertPopupConfirmToggle");
    host.Tap("WalletDeposit.depositAlertPopupContinueBtn");
    host.Frames(2);
    host.Tap("WalletDeposit.depositAddressCopyBtn");
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr(hvx));
}

TEST_F(WalletPanelUiTest, ACurrencyWithoutAnAddressLeadsToWhereItIsMade) {
    host.Tap("text:TRX");
    host.Tap("text:Deposit");
    host.Frames(2);
    host.Tap("WalletDeposit.depositNetworkBtn");
    host.Frames(5);
    host.Tap("WalletDeposit.generateAddressBtn");
    host.Advance(100ms);
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr("action=deposit"));
}

TEST_F(WalletPanelUiTest, ALostListCanBeAskedForThreeTimes) {
    const auto countAsked = [this] {
        const auto requests = host.server.Requests();
        return std::ranges::count_if(
            requests, [](const auto& r) { return r.path.find("public/currencies") != std::string::npos; });
    };
    host.server.AddFault({.path = "*public/currencies",
                          .kind = localserver::Fault::Kind::Body,
                          .times = 0,
                          .body = R"({"usdt":{}})"});  // an object in place of a list
    host.Tap("text:Assets");
    host.Tap("text:Currencies");
    host.UntilToast("No currency list data found!");
    const auto before = countAsked();
    for (int i = 0; i < 4; ++i) {
        host.UntilText("WalletCurrencies.networkError/Message", "Network Error");
        host.Tap("RetryStrip.retryBtn");
    }
    host.UntilText("WalletCurrencies.networkError/Message", "Unable to load. Please try later");
    EXPECT_EQ(countAsked(), before + 3);
}

TEST_F(WalletPanelUiTest, SinglePiecesAreOnlyForSale) {
    World::Get().FindAll<WalletCurrencyBtn>().front()->InitItem({.id = "hvx", .network = "erc721"});
    host.Tap("WalletCurrencyBtn{0}");
    host.Advance(100ms);
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr("currency=hvx"));
    EXPECT_FALSE(WalletPanelUi::instance()->IsAt("hvx"));
}

TEST(WalletOnPhones, IsThePageOfTheFunds) {
    TestHost host({.platform = PlatformKind::Android, .hasSession = true});
    host.GoToFarm();
    PanelRegistry::Open(PanelNames::WALLET);
    host.Advance(500ms);
    EXPECT_THAT(host.Outside().ToJson(), HasSubstr("funds?redirect=1"));
    EXPECT_FALSE(PanelRegistry::IsOpen(PanelNames::WALLET));
}

TEST(WalletCurrency, TellsWhatMakesADepositFail) {
    WalletCurrency trx{.id = "trx", .network = "TRC20", .minimumDeposit = 12};
    EXPECT_THAT(DepositRules(trx), HasSubstr("below 5 TRX \n  •  Deposit token is not TRX TRC20 \n"));
    EXPECT_THAT(DepositRules({.id = "ph", .network = "erc1155", .tokenId = 0, .minimumDeposit = 1.5}),
                HasSubstr("below 1.5 PH \n  •  Deposit token is not PH (token id:0) ERC1155 \n  •  Deposits are not "
                          "using Polygon (Matic) network"));
}

TEST(WalletCurrency, TakesItsFiguresFromItsChain) {
    Currency record{.id = "usdt", .withdrawal_enabled = true};
    record.withdraw_fee = "2";
    record.erc1155_withdraw_fee = "7";
    record.withdraw_limit_24h = "5000";
    record.withdraw_limit_non_kyc_24h = "100";
    const std::vector<BlockChainConf> chains{{.client = "usdt", .network = "TRC20"}};
    const WalletCurrency onChain = MakeWalletCurrency(record, {}, chains, true);
    EXPECT_EQ(onChain.network, "TRC20");
    EXPECT_EQ(onChain.withdrawFee, 2);
    EXPECT_EQ(onChain.oneDayLimit, 5000);
    const WalletCurrency token = MakeWalletCurrency(record, {}, {}, false);
    EXPECT_EQ(token.network, "erc1155");
    EXPECT_EQ(token.withdrawFee, 7);
    EXPECT_EQ(token.oneDayLimit, 100);
    EXPECT_TRUE(token.isWithdrawEnabled);
    record.min_withdraw_amount = "ten";
    EXPECT_FALSE(MakeWalletCurrency(record, {}, chains, true).isWithdrawEnabled);
}

TEST(WithdrawalNeeds, FollowTheAccountTheSwitchAndTheCountry) {
    const std::vector<Country> countries{{"Free donia", false}, {"Ruritania", true}};
    struct Case {
        bool otp;
        const char* kyc;
        bool isCheckOn;
        const char* country;
        bool isAsked, areMet;
    };
    for (const Case& c : {
             Case{false, "approved", true, "Ruritania", true, false},
             {true, "approved", true, "Ruritania", true, true},
             {true, "", true, "Ruritania", true, false},
             {true, "not_started", true, "Ruritania", true, false},
             {true, "awaiting_applicant", true, "Elsewhere", true, false},
             {true, "review", true, "Ruritania", true, false},
             {true, "declined", true, "Ruritania", true, false},
             {true, "", false, "Ruritania", false, true},
             {true, "", true, "", false, true},
             {true, "", true, "FREEDONIA", false, true},
             {false, "", true, "freedonia", false, false},
         }) {
        SCOPED_TRACE(fmt::format("{} {} {} {}", c.otp, c.kyc, c.isCheckOn, c.country));
        const WithdrawalNeeds needs =
            NeedsBeforeWithdrawal({.otp = c.otp, .kyc = c.kyc}, c.isCheckOn, c.country, countries);
        EXPECT_EQ(needs.isIdentityAsked, c.isAsked);
        EXPECT_EQ(needs.AreMet(), c.areMet);
    }
}

}  // namespace
}  // namespace harvale
