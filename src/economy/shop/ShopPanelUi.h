#pragma once
/// The shop: what can be had, at what price, and where. It sells nothing itself: buying leads to pages of the exchange
/// and the store, or to mining.
///
///     ShopPanelUi::instance()->OpenPacksPanel();
///     ShopPanelUi::instance()->OpenAssetScreen("well");

#include "core/Panel.h"
#include "economy/shop/ShopAssetScreen.h"
#include "economy/shop/ShopCollectiblesScreen.h"
#include "economy/shop/ShopPacksScreen.h"
#include "economy/shop/ShopTrendingScreen.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class ShopPanelUi : public SingletonMono<ShopPanelUi, Panel> {
    HARVALE_COMPONENT(ShopPanelUi)
public:
    // Each opens the shop at one of its tabs.
    void OpenTrendingPanel() { OpenOn(trendingBtn); }
    void OpenPacksPanel() { OpenOn(packsBtn); }
    void OpenAllCollectiblesPanel() { OpenOn(allCollectiblesBtn); }

    /// Shows one asset on a page of its own.
    void OpenAssetScreen(const std::string& assetId);
    void CloseAssetScreen();

protected:
    void OnStart() override;
    RegisteredPanel Registration() override;
    /// On Android, opens the store's web page in place of this panel.
    bool OnOpening() override;
    void OnOpened() override;
    void OnClosing() override;
    void OnHidden() override;

private:
    void OpenOn(const Ref<Toggle>& tab);
    void ShopOnboardingOverRideSorting(int step);
    /// Assets of the open tab; none for packs.
    Assets ListOfTab() const;

    Needed<Toggle> trendingBtn, packsBtn, allCollectiblesBtn;
    Needed<ShopTrendingScreen> trendingScreen;
    Needed<ShopPacksScreen> packsScreen;
    Needed<ShopCollectiblesScreen> collectiblesScreen;
    Needed<GameObject> collectiblesTools;
    Needed<ShopAssetScreen> assetScreen;
    Needed<Button> assetScreenBackBtn;
};

}  // namespace harvale
