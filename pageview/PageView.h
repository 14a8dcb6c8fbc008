#pragma once
/// A view for web pages. It stores nothing, runs each page in the library's sandbox, and tells the game's own sites who
/// the player is.

#include <webkit2/webkit2.h>

#include <string>
#include <vector>

#include "pageview/GameSocket.h"
#include "pageview/Overlay.h"

namespace pageview {

class PageView {
public:
    PageView(const GameSocket& game, unsigned long gameWindow);
    PageView(const PageView&) = delete;

    /// Carries out a message from the game. pageview/main.cpp lists the messages.
    void Do(const std::string& word, const std::string& rest);

private:
    void InjectScript(const std::string& script);
    void Load(const std::string& address);
    void Run(const std::string& script);
    void Place(const std::string& frame);

    void OnLoad(WebKitLoadEvent event);
    bool OnKey(const GdkEventKey& key);
    /// Decides whether the view may load an address. False leaves the decision to the library.
    bool Decide(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type);
    bool DecideNavigation(WebKitNavigationPolicyDecision* decision, bool isNewWindow);
    void OnEvent(const GdkEvent& event);
    void HandOver(const char* address);
    void Fail(const char* why, const char* address = "");
    void Connect();

    const GameSocket& game_;
    WebKitWebView* const view_;
    Overlay overlay_;
    std::vector<std::string> ownOrigins_;
    bool isFilm_ = false;       ///< an element of the page fills the view
    bool mayHandOver_ = false;  ///< true when one more address may be opened outside the game
};

}  // namespace pageview
