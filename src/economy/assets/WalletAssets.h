#pragma once
/// The wallet's list of everything that the player has. `economy/assets/WalletAssets` is its template.
///
/// Each time that it shows, it is put in order anew. Until then the rows keep their places and follow prices and
/// balances.

#include "core/widgets/CardList.h"
#include "economy/assets/WalletAssetItem.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class WalletAssets : public Component {
    HARVALE_COMPONENT(WalletAssets)
protected:
    void OnCreate() override;
    void OnEnable() override;

private:
    using Arrangement = void (MyFundsData::*)();
    void Arrange(Arrangement arrangement);
    void LoadMyAssets();
    void UpdateAssetData(const MyFundsAssetData& asset) const;

    Needed<Dropdown> filterDropdown, sortDropdown;
    Needed<Button> orderBtn;
    Needed<Image> orderSign;
    Needed<Toggle> hideLowBalances;
    Needed<CardList> assetRows;
    std::vector<Ref<WalletAssetItem>> walletAssetItems;  // as they stand there
};

}  // namespace harvale
