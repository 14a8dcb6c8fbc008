#include "economy/wallet/WalletAddresses.h"

#include "economy/wallet/WalletAddressItem.h"
#include "economy/wallet/WalletPanelUi.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/KeyedList.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WalletAddresses, Component, withdrawAddressParent, withdrawTabWithAddress, zeroAdressContent,
                         addressesLoader, addressesNetworkError, deleteBeneficiaryPopup, benificiaryName,
                         beneficaryAddress, confirmDeleteButton, cancelDeleteButton)

void WalletAddresses::OnStart() {
    addressesNetworkError->onRetry.Add([this] { Run(GetBeneficiaryList()); });
    confirmDeleteButton->onClick.Add([this] { Run(DeleteBeneficiary(beneficiaryToDeleteId)); });
    cancelDeleteButton->onClick.Add([] { WalletPanelUi::instance()->ClosePopup(); });
}

void WalletAddresses::Show(const WalletCurrency& currency) {
    selectedCurrency = currency.id;
    LoadBeneficiary();
    if (isLoaded || lists.IsUnderWay()) return;
    addressesNetworkError->Reset();
    Run(GetBeneficiaryList());
}

// --- The list --------------------------------------------------------------------------------------------------------

Task<> WalletAddresses::GetBeneficiaryList() {
    const Latest::Turn turn = lists.Begin(addressesLoader);
    addressesNetworkError->Hide();
    LoadBeneficiary();
    const auto reply = co_await HV_Requests::instance()->GetBeneficiaries();
    if (!turn.Counts()) co_return;
    if (reply.success && reply.result) co_return Take(*reply.result);
    Log::Error("Get Beneficiary data failed!");
    isLoaded = false;
    addressesNetworkError->Show();
    LoadBeneficiary();
}

void WalletAddresses::Take(std::vector<Beneficiary> addresses) {
    beneficiaryList = std::move(addresses);
    isLoaded = true;
    addressesNetworkError->Hide();
    LoadBeneficiary();
}

void WalletAddresses::Add(const Beneficiary& address) {
    PutLast(beneficiaryList, &Beneficiary::id, address);
    ShowChange();
}

void WalletAddresses::SetState(int id, const std::string& state) {
    if (Beneficiary* address = FindBy(beneficiaryList, &Beneficiary::id, id)) address->state = state;
    ShowChange();
}

/// Shows an added or changed address. Reloads the list if it isn't loaded yet, or if a reply under way may lack the
/// change.
void WalletAddresses::ShowChange() {
    LoadBeneficiary();
    if (!isLoaded || lists.IsUnderWay()) Run(GetBeneficiaryList());
}

/// Shows the addresses of the selected currency. Says that there are none only after a list was loaded.
void WalletAddresses::LoadBeneficiary() {
    std::vector<Beneficiary> shown = beneficiaryList;
    std::erase_if(shown, [this](const Beneficiary& a) { return !EqualsIgnoreCase(a.currency, selectedCurrency); });
    withdrawAddressParent->Show<WalletAddressItem>(shown, [this](WalletAddressItem& row, const Beneficiary& address) {
        row.InitAddressItem(address);
        row.withdrawBtn->onClick.RemoveAll();
        row.withdrawBtn->onClick.Add([this, address, &row] { onChosen.Raise(address, row.withdrawBtn); });
        row.deleteBtn->onClick.RemoveAll();
        row.deleteBtn->onClick.Add([this, address] { OpenDeleteBeneficiary(address); });
    });
    withdrawTabWithAddress->SetActive(!shown.empty());
    zeroAdressContent->SetActive(shown.empty() && isLoaded);
}

// --- Deleting one ----------------------------------------------------------------------------------------------------

void WalletAddresses::OpenDeleteBeneficiary(const Beneficiary& address) {
    beneficiaryToDeleteId = address.id;
    benificiaryName->SetText(address.name);
    beneficaryAddress->SetText(address.data.address);
    WalletPanelUi::instance()->ShowPopup(deleteBeneficiaryPopup);
}

Task<> WalletAddresses::DeleteBeneficiary(int id) {
    const Latest::Turn popup = WalletPanelUi::instance()->awaited.Begin(confirmDeleteButton);
    const Latest::Turn list = lists.Begin();
    const auto reply = co_await HV_Requests::instance()->RemoveBeneficiary(id);
    if (!reply.success && reply.isAnswered) ShowFailure(reply);
    if (!HasObject()) co_return;
    if (reply.success) std::erase_if(beneficiaryList, [id](const Beneficiary& address) { return address.id == id; });
    if (reply.success && isLoaded && list.Counts())
        Take(reply.result.value_or(beneficiaryList));  // the reply may lack the remaining addresses
    else
        co_await GetBeneficiaryList();  // without a reply, the address may be deleted all the same
    const bool isThere = FindBy(beneficiaryList, &Beneficiary::id, id);
    if (!reply.isAnswered && isThere) ShowFailure(reply);
    if (!popup.Counts()) co_return;
    if (reply.success || !isThere) WalletPanelUi::instance()->ClosePopup();
}

}  // namespace harvale
