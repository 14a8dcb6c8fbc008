#pragma once
/// Opens web pages: the exchange's and the game's own inside the game; payment, account and help pages in the browser
/// view that phones provide for apps, here called the safe view.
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
    /// `path` is the title of the page at `targetUrl`. Without `targetUrl`, it is a key of `WebPages::Find`, or an
    /// address.
    void OpenWebView(const std::string& path, const std::string& targetUrl = "");
    void CloseWeb();
    /// True while a page is open inside the game: only the page then reacts to the back key.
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

    // On iPhones, these open the page in the browser instead, once the player has agreed.
    void OpenStorePage();
    void OpenExchangePage();
    void OpenAssetMarket(const std::string& assetMarket);

    void OpenDeposit(const std::string& currency) { OpenCurrencyInFunds(currency, "deposit"); }
    void OpenWithdraw(const std::string& currency) { OpenCurrencyInFunds(currency, "withdraw"); }
    void OpenBuy(const std::string& currency) { OpenCurrencyInFunds(currency, "buy"); }
    void OpenCurrencyInFunds(const std::string& currency, const std::string& action);

    /// Opens a payment, account or help page in the safe view, or inside the game if the device has none. Without
    /// `targetUrl`, `path` is the address.
    void OpenInGameSafeBrowser(const std::string& path, const std::string& targetUrl);
    /// Raised when the player comes back from the safe view: he may have changed his profile there.
    Event<> onSafeViewClosed;

protected:
    void OnStart() override;
    void OnLateFrame() override;
    void OnDisable() override;
    void OnPause(bool isPaused) override;

private:
    Routine OpenSafely(std::string path, std::string targetUrl);
    static InjectedScript ScriptForOwnSites();
    void Load(const std::string& address);
    void Say(const std::string& words, bool hasLeft = false, bool canTryAgain = false);
    void FitToScreen() const;
    Rect Frame() const;
    bool IsCovered() const;
    void OnPageEvent(const PageEvent& event);
    void GoBack();
    /// True on iPhones, whose store forbids such pages in games: asks the player whether to open the browser.
    bool LeavesGame(const std::string& address);

    Needed<GameObject> holder;
    Needed<RectTransform> refRect;  ///< the frame that the page fills
    Needed<Text> pageTitle;
    Needed<Text> pageWords;  ///< message in the frame until a page covers it
    Needed<GameObject> leftSign;
    Needed<Button> tryAgainBtn;
    Needed<Button> Close_button;

    std::unique_ptr<InsidePage> page;
    std::string currentHeader, currentAddress;
    int currentPageIndex = 0;  // how many pages deep the player is; going back loads a page, too
    bool isOpen = false;
    bool isSafeViewOpen = false;
    bool isSafeViewHere = false;  // a page inside the game replaces the safe view
    bool isTurned = false;        // the screen was turned to portrait
};

}  // namespace harvale
