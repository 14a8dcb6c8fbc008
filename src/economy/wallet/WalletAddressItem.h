#pragma once
/// A saved address. Money can go there once the PIN from the mail has been entered; until then it can only be deleted.

#include "engine/ui/Button.h"
#include "server/records/Wallet.h"

namespace harvale {

class WalletAddressItem : public Component {
    HARVALE_COMPONENT(WalletAddressItem)
public:
    void InitAddressItem(const Beneficiary& address);

    Needed<Button> withdrawBtn, deleteBtn;

private:
    Needed<Text> addressName, addressTxt, addressDescription;
    Needed<GameObject> note, inactiveLabel;
};

}  // namespace harvale
