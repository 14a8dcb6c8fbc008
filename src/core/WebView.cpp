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
#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"

namespace harvale {
namespace {

bool IsIphone() {
    return Services::Options().platform == PlatformKind::Ios;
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
                                      holder, refRect, pageTitle, pageWords, leftSign, tryAgainBtn, Close_button)

void WebView::OnStart() {
    Close_button->onClick.Add([this] { CloseWeb(); });
    tryAgainBtn->onClick.Add([this] { Load(currentAddress); });
}

/// Closes the page with its scene, and turns the screen back for the next one.
void WebView::OnDisable() {
    if (page && World::Get().IsQuitting()) return page->ClearCache();
    isSafeViewHere = false;  // doesn't raise `onSafeViewClosed`: its listeners are destroyed, too
    CloseWeb();
}

// --- A page inside the game ------------------------------------------------------------------------------------------

void WebView::OpenWebView(const std::string& path, const std::string& targetUrl) {
    const WebPage shown = targetUrl.empty() ? WebPages::Find(path) : WebPage{path, WebPages::Marked(targetUrl)};
    const bool isVideo = path == "tutorial" || path == "youtube";
    if (!isVideo) {
        Services::Platform().screen->Turn(ScreenOrientation::Portrait);
        isTurned = true;
    }
    holder->SetActive(true);
    pageTitle->SetText(shown.title);
    currentHeader = shown.title;
    if (!page) page = Services::Platform().browser->OpenInside(TurnedOver(Frame()), ScriptForOwnSites());
    Load(shown.address);
    isOpen = true;
}

InjectedScript WebView::ScriptForOwnSites() {
    return {WebPages::OwnOrigins(), WebPages::SessionScript(ownSites->sessionToken())};
}

void WebView::Load(const std::string& address) {
    currentAddress = address;
    Say("Opening the page...");
    page->Load(currentAddress);
}

/// Shows a message in the frame, until the page covers it.
void WebView::Say(const std::string& words, bool hasLeft, bool canTryAgain) {
    pageWords->SetText(words);
    leftSign->SetActive(hasLeft);
    tryAgainBtn->object().SetActive(canTryAgain);
}

Rect WebView::Frame() const {
    return ScreenRectOf(refRect->object()).value_or(Rect{});
}

/// Enlarges title and buttons on an upright phone, which shows the whole interface at half its size.
void WebView::FitToScreen() const {
    const float size = Screen::Size().y > Screen::Size().x ? 1.8F : 1;
    if (holder->transform.LocalScale().x == size) return;
    holder->transform.SetLocalScale(size);
    holder->rect()->SetAnchors(Vec2(0.5F - 0.5F / size), Vec2(0.5F + 0.5F / size));
}

/// True when a popup covers the frame: the page would hide the popup.
bool WebView::IsCovered() const {
    return !Pointer::Reaches(refRect->object());
}

/// Places the page over its frame, then handles the back key and the page's events.
void WebView::OnLateFrame() {
    if (!page) return;
    FitToScreen();
    const bool isCovered = IsCovered();
    page->Place(isCovered ? Rect{} : TurnedOver(Frame()));
    Input& input = Input::Get();
    if (!isCovered && (input.ConsumeKey("Back") || input.ConsumeKey("Escape"))) GoBack();
    while (page) {
        const std::optional<PageEvent> event = page->NextEvent();
        if (!event) break;
        OnPageEvent(*event);
    }
}

void WebView::OnPageEvent(const PageEvent& event) {
    switch (event.kind) {
        case PageEvent::Kind::Started:
            ++currentPageIndex;
            return Say("");
        case PageEvent::Kind::BackKey:
            return GoBack();
        case PageEvent::Kind::Closed:
            return CloseWeb();
        case PageEvent::Kind::Outside:
            return Say("This page is open in your browser.", true);
        case PageEvent::Kind::Refused:
            return Say("This page could not be opened.");
        case PageEvent::Kind::Failed:
            if (!event.address.empty()) currentAddress = event.address;
            return Say("This page did not load.", false, true);
    }
}

/// Goes back by one page, or closes the view. Sites other than the blog begin with redirects: going back would lead
/// nowhere before their fourth page.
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
        Services::Platform().screen->Turn(ScreenOrientation::Landscape);
        Services::Platform().screen->Turn(ScreenOrientation::Automatic);
    }
    page->ClearCache();
    page.reset();
    holder->SetActive(false);
    currentPageIndex = 0;
    if (std::exchange(isSafeViewHere, false)) onSafeViewClosed.Raise();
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
    if (!Services::Options().IsOnPhone()) {
        OpenWebView(path, targetUrl);
        isSafeViewHere = true;
        co_return;
    }
    PanelRegistry::Close(PanelNames::WALLET);
    Services::Platform().browser->OpenSafeView(WebPages::WithProfile(targetUrl.empty() ? path : targetUrl));
    isSafeViewOpen = true;
}

void WebView::OnPause(bool isPaused) {
    if (!isPaused && std::exchange(isSafeViewOpen, false)) onSafeViewClosed.Raise();
}

}  // namespace harvale
