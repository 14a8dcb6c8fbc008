#include "economy/wallet/WalletPanelUi.h"

#include "core/WebView.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/constants/GameConst.h"
#include "core/ports/LaunchFacts.h"
#include "economy/identity/IpData.h"
#include "economy/identity/WithdrawalNeeds.h"
#include "economy/profile/ProfilePanelUi.h"
#include "engine/host/Services.h"
#include "hud/tours/Tours.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

constexpr const char* walletTour = "WalletOnboarding";
constexpr int currencyPage = 1;  // index in `screenArray`: the lists come before it, the forms after it

std::string NameOfPlayer() {
    const Shared<UserProfile> profile = LoadGameData::instance()->GetUserProfile();
    if (!profile || profile->profiles.empty()) return "";
    return profile->profiles[0].first_name + " " + profile->profiles[0].last_name;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(WalletPanelUi, Panel, screenArray, popupView, cards, currenciesTab, buyTab, depositTab,
                         withdrawTab, currenciesListPanel, openCurrencyBtn, currencyActionHeader,
                         currencyActionDescription, buying, deposit, transactions, addresses, withdrawalGate,
                         newAddress, withdrawalForm)

RegisteredPanel WalletPanelUi::Registration() {
    RegisteredPanel entry = Panel::Registration();
    entry.codes = {{BillboardPanelCodeConst::WALLET, [this] { Open(); }}};
    return entry;
}

void WalletPanelUi::OnStart() {
    BindFrames();
    openCurrencyBtn->onClick.Add([this] { SelectCurrency(selected); });
    currenciesTab->onChanged.Add([this](bool isOn) {
        if (isOn) currenciesListPanel->ShowAnew();
    });
    lastTab = buyTab;
    for (const Ref<Toggle> tab : {Ref<Toggle>(buyTab), Ref<Toggle>(depositTab)}) {
        tab->onChanged.Add([this, tab](bool isOn) {
            if (isOn) lastTab = tab;
        });
    }
    withdrawTab->onChanged.Add([this](bool isOn) {
        if (isOn) TurnToWithdrawal();
    });
    for (const Ref<Toggle>& tab : {buyTab, depositTab, withdrawTab}) {
        tab->onChanged.Add([this](bool) { awaited.Drop(); });
    }
}

/// Connects the buttons in the frames: "back" and "close" on the deeper screens, "close" on popups.
void WalletPanelUi::BindFrames() {
    const auto button = [](GameObject& frame, const char* name) {
        return frame.FindDescendant(name)->GetComponent<Button>();
    };
    for (size_t i = 1; i < screenArray.size(); ++i) {
        button(*screenArray[i], "BackBtn")->onClick.Add([this] { GoBack(); });
        button(*screenArray[i], "CloseBtn")->onClick.Add([this] { Close(); });
    }
    for (GameObject* popup : popupView->children()) {
        button(*popup, "CloseBtn")->onClick.Add([this] { ClosePopup(); });
    }
}

// --- Opening and closing ---------------------------------------------------------------------------------------------

bool WalletPanelUi::OnOpening() {
    if (!Services::Options().IsOnPhone()) return true;
    WebView::instance()->OpenInGameSafeBrowser("Harvale", launchFacts->Page("funds") + "?redirect=1");
    return false;
}

void WalletPanelUi::OnOpened() {
    OpenScreen(0);
    SetRightPanelData();
    if (currenciesTab->IsOn())
        currenciesListPanel->ShowAnew();
    else
        currenciesTab->Set(true);
    Run(transactions->SetTransactionData());
    Run(addresses->GetBeneficiaryList());
    if (IpData::exists()) IpData::instance()->GetCountry();  // retries a failed lookup: withdrawals need the country
}

void WalletPanelUi::OnClosing() {
    awaited.Drop();
    Tours::Close(walletTour);
}

// --- Screens ---------------------------------------------------------------------------------------------------------

void WalletPanelUi::OpenScreen(int index) {
    screenIndex = index;
    for (size_t i = 0; i < screenArray.size(); ++i) screenArray[i]->SetActive(int(i) == index);
    ClosePopup();
}

/// All forms lead back to the currency's page.
void WalletPanelUi::GoBack() {
    if (screenIndex > 0) OpenScreen(screenIndex > currencyPage ? currencyPage : 0);
}

void WalletPanelUi::OpenForm(const Ref<GameObject>& form) {
    if (screenIndex == currencyPage) OpenScreen(int(std::ranges::find(screenArray, form) - screenArray.begin()));
}

bool WalletPanelUi::IsAt(const std::string& currencyId) const {
    return isOpened && screenIndex == currencyPage && selected.id == currencyId;
}

void WalletPanelUi::ShowPopup(const Ref<GameObject>& popup) {
    awaited.Drop();
    for (GameObject* other : popupView->children()) other->SetActive(popup == other);
    popupView->SetActive(true);
}

void WalletPanelUi::ClosePopup() {
    awaited.Drop();
    popupView->SetActive(false);
}

// --- The currency ----------------------------------------------------------------------------------------------------

/// Selects the first currency until the player has chosen one.
void WalletPanelUi::UpdateSelectedCurrency(const std::vector<WalletCurrency>& currencies) {
    const WalletCurrency* known = selected.id.empty() ? nullptr : FindBy(currencies, &WalletCurrency::id, selected.id);
    const auto first = std::ranges::find_if(currencies, [](const WalletCurrency& c) { return !c.id.empty(); });
    if (known)
        selected = *known;
    else if (first != currencies.end() && screenIndex == 0)
        selected = *first;
    SetRightPanelData();
    if (screenIndex > 0) withdrawalForm->SetCurrency(selected);
}

/// Shows the default currency until the list has come.
void WalletPanelUi::SetRightPanelData() {
    const std::string shown = selected.id.empty() ? GameConst::DEFAULT_CURRENCY : selected.id;
    const MyFundsData::Row funds = MyFundsData::instance()->GetFundsAssetData(shown);
    openCurrencyBtn->object().SetActive(!selected.id.empty());
    openCurrencyBtn->SetCaption("Open " + selected.Name() + " wallet");
    if (!funds) return;
    for (const Ref<CurrencyCard>& card : cards) card->Show(*funds, NameOfPlayer());
}

/// Ignores the second of two quick taps, as the first one has left the list.
void WalletPanelUi::SelectCurrency(const WalletCurrency& currency) {
    if (screenIndex > 0) return;
    selected = currency;
    SetRightPanelData();
    currencyActionHeader->SetText(selected.Name() + " wallet");
    currencyActionDescription->SetText("This is your " + selected.Name() + " wallet");
    OpenScreen(1);
    buying->Show(selected);
    deposit->Show(selected);
    newAddress->SetCurrency(selected);
    withdrawalForm->SetCurrency(selected);
    buyTab->Set(true);
}

/// Shows the page for withdrawals, unless `keepsFromWithdrawal` forbids it. Reloads the profile if the player still
/// lacks something: he may have passed the identity check meanwhile.
void WalletPanelUi::TurnToWithdrawal() {
    if (selected.isWithdrawEnabled && keepsFromWithdrawal && keepsFromWithdrawal()) return lastTab->Set(true);
    withdrawalGate->Show(selected);
    if (!NeedsBeforeWithdrawal().AreMet()) Run(ProfilePanelUi::instance()->LoadUserProfileDataAsync());
}

// --- The tour --------------------------------------------------------------------------------------------------------

/// Opens the tour only while the list of currencies shows, as the tour explains that list.
void WalletPanelUi::OfferTour() const {
    if (isOpened && currenciesListPanel->IsActiveAndEnabled()) Tours::Open(walletTour);
}

}  // namespace harvale
