#pragma once
/// The list of addresses to which the player can withdraw the selected currency. The exchange stores them.

#include "core/Latest.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "economy/wallet/WalletCurrency.h"
#include "server/records/Wallet.h"

namespace harvale {

class WalletAddresses : public Component {
    HARVALE_COMPONENT(WalletAddresses)
public:
    /// Raised when the player wants to withdraw to an address, with that address and the tapped button.
    Event<const Beneficiary&, Ref<Button>> onChosen;

    void Show(const WalletCurrency& currency);

    /// Reloads the list from the exchange. The old list is kept until a new one has come.
    Task<> GetBeneficiaryList();
    /// Addresses of all currencies.
    const std::vector<Beneficiary>& List() const { return beneficiaryList; }
    void Add(const Beneficiary& address);
    void SetState(int id, const std::string& state);

protected:
    void OnStart() override;

private:
    void LoadBeneficiary();
    void ShowChange();
    void Take(std::vector<Beneficiary> addresses);
    void OpenDeleteBeneficiary(const Beneficiary& address);
    Task<> DeleteBeneficiary(int id);

    std::vector<Beneficiary> beneficiaryList;
    std::string selectedCurrency;
    bool isLoaded = false;  // the latest load has succeeded
    Latest lists{*this};    // drops replies from before the latest change

    Needed<CardList> withdrawAddressParent;
    Needed<GameObject> withdrawTabWithAddress, zeroAdressContent, addressesLoader;
    Needed<RetryStrip> addressesNetworkError;

    Needed<GameObject> deleteBeneficiaryPopup;
    Needed<Text> benificiaryName, beneficaryAddress;
    Needed<Button> confirmDeleteButton, cancelDeleteButton;
    int beneficiaryToDeleteId = 0;
};

}  // namespace harvale
