#pragma once
/// The addresses to which the player lets his money go. They are kept by the exchange; here are those of the currency
/// that shows.

#include "core/Latest.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "economy/wallet/WalletCurrency.h"
#include "server/records/Wallet.h"

namespace harvale {

class WalletAddresses : public Component {
    HARVALE_COMPONENT(WalletAddresses)
public:
    /// The player wants to withdraw to this one, and has tapped that button.
    Event<const Beneficiary&, Ref<Button>> onChosen;

    void Show(const WalletCurrency& currency);

    /// Asks the exchange. Until it has answered, the old list stands.
    Task<> GetBeneficiaryList();
    /// Of all currencies.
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
    bool hasCome = false;  // the exchange has told them
    Latest lists{*this};   // those that were asked for before the latest change are old

    Needed<CardList> withdrawAddressParent;
    Needed<GameObject> withdrawTabWithAddress, zeroAdressContent, addressesLoader;
    Needed<RetryStrip> addressesNetworkError;

    Needed<GameObject> deleteBeneficiaryPopup;
    Needed<Text> benificiaryName, beneficaryAddress;
    Needed<Button> confirmDeleteButton, cancelDeleteButton;
    int beneficiaryToDeleteId = 0;
};

}  // namespace harvale
