// Weak animals get well before they are withdrawn.

#include <gmock/gmock.h>

#include "core/WebView.h"
#include "economy/BarnTest.h"
#include "economy/wallet/WalletPanelUi.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

const std::string offersPath = "GET */config/animal_health_restore", restorePath = "POST */animal_health_restore";
const std::string offer = "WalletAnimalHealth.animalHealthPopup",
                  restore = "WalletAnimalHealth.animalHRestoreConfirmBtn",
                  pay = "WalletAnimalHealth.animalHConfirmPayBtn";

class WalletAnimalHealthTest : public BarnTest {
protected:
    WalletAnimalHealthTest() {
        PanelRegistry::Open(PanelNames::WALLET);
        host.Advance(500ms);
        host.UntilVisible("text:TRX");
    }
    void Withdraw(const std::string& animalId) {
        const Ref<WalletPanelUi> wallet = WalletPanelUi::instance();
        while (wallet->IsAt(wallet->Selected().id)) wallet->GoBack();
        wallet->SelectCurrency(*FindBy(wallet->Currencies(), &WalletCurrency::id, animalId));
        host.Frames(2);
        host.Tap("text:Withdraw");
        host.Frames(3);
    }
    int CountRestores() { return host.server.CountRequests("POST *animal_health_restore"); }
    bool IsAtWithdrawal() { return host.Read("WalletAnimalHealth.withdrawTab")["on"].AsBool(); }
};

TEST_F(WalletAnimalHealthTest, OnlyAWeakAnimalIsKept) {
    Withdraw("pc");  // its health is 96 %
    EXPECT_TRUE(IsAtWithdrawal());
    EXPECT_FALSE(host.IsVisible(offer));
    AllAssetsData::instance()->UpdateAnimalHealth("pc", 79.9F);
    host.server.Hold(offersPath);
    Withdraw("pc");
    EXPECT_TRUE(host.IsVisible(offer));
    EXPECT_FALSE(IsAtWithdrawal());
    EXPECT_EQ(host.Text("WalletAnimalHealth.aniCurrentHealthText"), "79 %");
}

TEST_F(WalletAnimalHealthTest, RestoredForHvxItMayLeave) {
    host.SetBalance("hvx", 5.7);  // exactly the price
    Withdraw("spky");
    host.UntilText("WalletAnimalHealth.aniPayHRestoreText", "5.7 HVX");
    EXPECT_EQ(host.Text("WalletAnimalHealth.animalHealthRestoreText"),
              "RESTORE YOUR Sparky HEALTH TO 100% INSTANTLY USING HVX");
    host.Tap(restore);
    host.Frames(2);
    EXPECT_EQ(host.Text("WalletAnimalHealth.aniHealthConfirmText"),
              "Your Sparky's health will be restored to 100% for 5.7 HVX");
    EXPECT_EQ(host.Text(pay), "Pay 5.7 HVX");
    host.server.Hold(restorePath);
    host.Tap(pay);
    host.Tap(pay);
    host.Release(restorePath);
    host.UntilText("WalletAnimalHealth.aniHealthSuccessText",
                   "Congratulations! Sparky's health has been restored to 100%");
    host.Frames(2);
    host.Tap("WalletAnimalHealth.aniHSuccContBtn");
    host.Frames(3);
    EXPECT_TRUE(IsAtWithdrawal()) << "it isn't asked for again";
    EXPECT_EQ(CountRestores(), 1);
}

TEST_F(WalletAnimalHealthTest, OfTwoAnimalsTheOneOpenedLastIsPaidFor) {
    AllAssetsData::instance()->UpdateAnimalHealth("pc", 50);
    host.SetBalance("hvx", 100);
    host.server.Hold(offersPath, 2);
    Withdraw("pc");
    host.UntilHeld(offersPath);
    host.Key("Escape");
    Withdraw("spky");
    host.UntilHeld(offersPath, 2);
    host.UntilVisible(restore + "/Face/Spinner");
    host.Release(offersPath);
    host.UntilText("WalletAnimalHealth.aniPayHRestoreText", "5.7 HVX");
    host.Tap(restore);
    host.Frames(2);
    EXPECT_EQ(host.Text(pay), "Pay 5.7 HVX");
}

TEST_F(WalletAnimalHealthTest, WithoutOffersThePlayerIsToldAndCanTryAgain) {
    host.server.Fail(offersPath);
    Withdraw("spky");
    host.UntilToast("Animal Health Data not recieved. Try Again !! ");
    EXPECT_FALSE(host.IsVisible("WalletPanelUi.popupView"));
    const auto answer = [this](const std::string& offers) { host.server.Answer(offersPath, offers); };
    answer("[]");
    Withdraw("spky");
    host.UntilToast("No Animal Health is below 80% !! ");
    answer(R"([{"asset_id":"pg","hvx_price":1,"health":74,"restored_health":100}])");
    Withdraw("spky");
    host.UntilToast("Sparky's health cannot be restored at the moment.");
    EXPECT_FALSE(host.IsVisible("WalletPanelUi.popupView"));

    // The animal may be healthy again on the server, while the catalogue still has its old health.
    AllAssetsData::instance()->UpdateAnimalHealth("pc", 50);
    Withdraw("pc");
    host.Advance(200ms);
    EXPECT_TRUE(IsAtWithdrawal());
}

TEST_F(WalletAnimalHealthTest, ARefusalIsToldAsItIs) {
    const auto tryToPay = [this] {
        Withdraw("spky");
        host.UntilText("WalletAnimalHealth.aniPayHRestoreText", "5.7 HVX");
        host.Tap(restore);
        host.Frames(2);
        host.Tap(pay);
        host.Frames(3);
    };
    host.SetBalance("hvx", 5.69);
    tryToPay();
    host.Tap("WalletAnimalHealth.insuffiHvxBuyBtn");
    host.Advance(100ms);
    EXPECT_THAT(host.Outside().ToJson(), testing::HasSubstr("exchange/hvx"));
    EXPECT_EQ(CountRestores(), 0);
    WebView::instance()->CloseWeb();
    host.Advance(500ms);

    host.SetBalance("hvx", 100);
    host.server.Refuse(restorePath, "The vet is out.");
    tryToPay();
    host.UntilToast("The vet is out.");
    host.server.Fail(restorePath);
    tryToPay();
    host.UntilToast(
        "Nobody knows whether Sparky's health has been restored. Please look at it before you try "
        "again.");
    host.Advance(6s);  // until the toast has gone, which covers the tabs

    // The answer comes after the player has gone on to another currency.
    host.server.Hold(restorePath);
    tryToPay();
    Withdraw("usdt");
    host.Release(restorePath);
    host.UntilToast("Congratulations! Sparky's health has been restored to 100%");
    EXPECT_FALSE(host.IsVisible("WalletPanelUi.popupView"));
}

}  // namespace
}  // namespace harvale
