#include "economy/wallet/WalletAddressItem.h"

#include "economy/wallet/WithdrawalRules.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(WalletAddressItem, Component, withdrawBtn, deleteBtn, addressName, addressTxt,
                         addressDescription, note, inactiveLabel)

void WalletAddressItem::InitAddressItem(const Beneficiary& address) {
    const bool isActive = IsActivated(address);
    addressName->SetText(address.name);
    addressTxt->SetText(address.data.address);
    addressDescription->SetText(address.description);
    addressDescription->object().SetActive(isActive);
    note->SetActive(!isActive);
    inactiveLabel->SetActive(!isActive);
    withdrawBtn->SetInteractable(isActive);
}

}  // namespace harvale
