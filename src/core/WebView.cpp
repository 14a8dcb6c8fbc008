#include "core/WebView.h"

#include "core/PanelRegistry.h"
#include "core/StoredSettingsService.h"
#include "core/WebBrowserPopup.h"
#include "core/constants/PanelNames.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/LaunchFacts.h"
#include "core/ports/OwnSites.h"
#include "engine/host/ElementReader.h"
#include "engine/host/Services.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

bool IsIphone() {
    return Services::Options().platform == "ios";
}

/// Phones can lay a browser over an app.
bool HasSafeView() {
    return Services::Options().platform != "webgl";
}

void RememberVisitToExchange() {
    StoredSettingsService::instance()->SetStringValue(NewInAppComsConst::IS_VISITED_EXCHANGE, "true");
}

std::string Capitalized(const std::string& word) {
    return ToUpper(word.substr(0, 1)) + word.substr(std::min<size_t>(1, word.size()));
}

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(WebView, Component,
                                      (OpenBlog, OpenAnimalHealthPage, OpenGcConversionPage, OpenWalletPage,
                                       OpenFundsPage, OpenReferralPage, OpenHVXUnlock, OpenStorePage, OpenExchangePage,
                                       CloseWeb),
                                      holder, refRect, pageTitle, pageWords, Close_button)

void WebView::OnStart() {
    Close_button->onClick.Add([this] { CloseWeb(); });
}

void WebView::OnDisable() {
    if (page) page->ClearCache();
}

// --- A page inside the game ------------------------------------------------------------------------------------------

void WebView::OpenWebView(const std::string& path, const std::string& targetUrl) {
    const WebPage shown = targetUrl.empty() ? WebPages::Find(path) : WebPage{path, WebPages::Marked(targetUrl)};
    const bool isVideo = path == "tutorial" || path == "youtube";
    if (!isVideo) {
        Services::Outside().screen->Turn(HeldScreen::Portrait);
        isTurned = true;
    }
    holder->SetActive(true);
    pageTitle->SetText(shown.title);
    currentHeader = shown.title;
    if (!page) MakePage();
    const bool isLoaded = page->Load(shown.address);
    pageWords->SetText(isLoaded ? "This page is open in your browser." : "This page could not be opened.");
    isOpen = true;
}

void WebView::MakePage() {
    page = Services::Outside().browser->OpenInside(ScreenRectOf(refRect->object()).value_or(Rect{}));
    page->onPageStarted = [this](const std::string& address) { OnPageStarted(address); };
    page->onCloseRequested = [this] { CloseWeb(); };
}

void WebView::OnPageStarted(const std::string& address) {
    if (!page) return;  // closed meanwhile
    if (WebPages::IsOwnSite(address)) page->RunScript(WebPages::SessionScript(ownSites->sessionToken()));
    ++currentPageIndex;
}

/// Late: others ask in this frame whether the key belongs to a page.
void WebView::OnLateFrame() {
    const Input& input = Input::Get();
    if (page && (input.IsKeyPressed("Back") || input.IsKeyPressed("Escape"))) GoBack();
}

/// Sites forward from their first page to the next, so that only from the fourth on there is a way back that leads
/// anywhere.
void WebView::GoBack() {
    currentPageIndex -= 2;
    const bool isWorthIt = currentHeader == "Harvale Blog" || currentPageIndex > 1;
    if (isWorthIt && page->CanGoBack())
        page->GoBack();
    else
        CloseWeb();
}

void WebView::CloseWeb() {
    isOpen = false;
    if (!page) return;
    if (std::exchange(isTurned, false)) {
        Services::Outside().screen->Turn(HeldScreen::Landscape);
        Services::Outside().screen->Turn(HeldScreen::Automatic);
    }
    page->ClearCache();
    page.reset();
    holder->SetActive(false);
    currentPageIndex = 0;
}

// --- Pages by name ---------------------------------------------------------------------------------------------------

void WebView::OpenBlog() {
    OpenWebView("Harvale Blog", launchFacts->Page("blog"));
}

bool WebView::LeavesGame(const std::string& address) {
    if (!IsIphone()) return false;
    if (WebBrowserPopup::exists()) WebBrowserPopup::instance()->ShowBrowserConfirmation(address);
    return true;
}

void WebView::OpenStorePage() {
    if (!LeavesGame(launchFacts->Page("store"))) OpenWebView("store");
}

void WebView::OpenExchangePage() {
    if (LeavesGame(launchFacts->Page("exchange"))) return;
    RememberVisitToExchange();
    OpenWebView("exchange");
}

void WebView::OpenAssetMarket(const std::string& assetMarket) {
    const std::string address = WebPages::Market(assetMarket);
    if (LeavesGame(address)) return;
    RememberVisitToExchange();
    OpenWebView("Market", address);
}

void WebView::OpenCurrencyInFunds(const std::string& currency, const std::string& action) {
    OpenInGameSafeBrowser(Capitalized(action) + " " + ToUpper(currency), WebPages::Funds(action, currency));
}

// --- The device's safe view ------------------------------------------------------------------------------------------

void WebView::OpenInGameSafeBrowser(const std::string& path, const std::string& targetUrl) {
    StartRoutine(OpenSafely(path, targetUrl));
}

Routine WebView::OpenSafely(std::string path, std::string targetUrl) {
    co_await NextFrame();
    if (!HasSafeView()) {
        OpenWebView(path, targetUrl);
        co_return;
    }
    PanelRegistry::Close(PanelNames::WALLET);
    Services::Outside().browser->OpenSafeView(WebPages::WithProfile(targetUrl.empty() ? path : targetUrl));
    isSafeViewOpen = true;
}

void WebView::OnPause(bool isPaused) {
    if (!isPaused && std::exchange(isSafeViewOpen, false)) onSafeViewClosed.Raise();
}

}  // namespace harvale
