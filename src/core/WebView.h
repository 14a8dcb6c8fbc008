#pragma once
/// Opens web pages: the exchange's and the game's own inside the game, payment and account pages in the system's safe
/// view.
///
///     WebView::instance()->OpenWalletPage();
///     WebView::instance()->OpenWebView("Corn", news.webUrl);  // any address under a title
///
/// Pages of the game's own sites know the player; no other page gets the session.

#include <memory>
#include <string>

#include "core/WebPages.h"
#include "engine/base/Event.h"
#include "engine/platform/Browser.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"

namespace harvale {

class WebView : public SingletonMono<WebView> {
    HARVALE_COMPONENT(WebView)
public:
    /// Without an address, `path` is one of the keys in WebPages.h; else it is the title.
    void OpenWebView(const std::string& path, const std::string& targetUrl = "");
    void CloseWeb();
    /// While a page is there, the back key belongs to it.
    bool HasPage() const { return page != nullptr; }
    bool isWebViewOpen() const { return isOpen; }

    void OpenBlog();
    void OpenAnimalHealthPage() { OpenWebView("Animal Feed"); }
    void OpenGcConversionPage() { OpenWebView("gcConversion"); }
    void OpenWalletPage() { OpenWebView("wallet"); }
    void OpenFundsPage() { OpenWebView("funds"); }
    void OpenReferralPage() { OpenWebView("referral"); }
    void OpenHVXUnlock() { OpenWebView("hvxUnlock"); }
    void RequestOpenGameMarket() { OpenExchangePage(); }

    // These leave the game on iPhones, once the player has agreed.
    void OpenStorePage();
    void OpenExchangePage();
    void OpenAssetMarket(const std::string& assetMarket);

    void OpenDeposit(const std::string& currency) { OpenCurrencyInFunds(currency, "deposit"); }
    void OpenWithdraw(const std::string& currency) { OpenCurrencyInFunds(currency, "withdraw"); }
    void OpenBuy(const std::string& currency) { OpenCurrencyInFunds(currency, "buy"); }
    void OpenCurrencyInFunds(const std::string& currency, const std::string& action);

    /// For payment and account pages. Where the device has no safe view, the page opens inside the game.
    void OpenInGameSafeBrowser(const std::string& path, const std::string& targetUrl);
    /// The player is back from the safe view: the profile may have changed there.
    Event<> onSafeViewClosed;

protected:
    void OnStart() override;
    void OnLateFrame() override;
    void OnDisable() override;
    void OnPause(bool isPaused) override;

private:
    Routine OpenSafely(std::string path, std::string targetUrl);
    static PageGreeting Greeting();
    void Load(const std::string& address);
    void Say(const std::string& words, bool hasLeft = false, bool canTryAgain = false);
    void FitToScreen() const;
    Rect Frame() const;
    bool IsCovered() const;
    void OnPageEvent(const PageEvent& event);
    void GoBack();
    /// Where the shops of phones forbid it, the page opens outside once the player has agreed.
    bool LeavesGame(const std::string& address);

    Needed<GameObject> holder;
    Needed<RectTransform> refRect;  ///< the frame that the page fills
    Needed<Text> pageTitle;
    Needed<Text> pageWords;  ///< seen while no page covers them
    Needed<GameObject> leftSign;
    Needed<Button> tryAgainBtn;
    Needed<Button> Close_button;

    std::unique_ptr<InsidePage> page;
    std::string currentHeader, currentAddress;
    int currentPageIndex = 0;  // pages started; going back starts one too
    bool isOpen = false;
    bool isSafeViewOpen = false;
    bool isSafeViewHere = false;  // a page inside the game stands in for it
    bool isTurned = false;        // the screen was turned to portrait
};

}  // namespace harvale
