#pragma once
/// One view of web pages. It keeps nothing of them, runs each page in the library's sandbox, and tells the game's own
/// sites who the player is.

#include <webkit2/webkit2.h>

#include <string>
#include <vector>

#include "pageview/GameLine.h"
#include "pageview/Overlay.h"

namespace pageview {

class PageView {
public:
    PageView(const GameLine& game, unsigned long gameWindow);
    PageView(const PageView&) = delete;

    /// What the game asks for, as pageview/main.cpp lists it.
    void Do(const std::string& word, const std::string& rest);

private:
    void Greet(const std::string& script);
    void Load(const std::string& address);
    void Run(const std::string& script);
    void Place(const std::string& frame);

    void OnLoad(WebKitLoadEvent event);
    bool OnKey(const GdkEventKey& key);
    /// Whether it has settled the question itself.
    bool Decide(WebKitPolicyDecision* decision, WebKitPolicyDecisionType type);
    bool DecideNavigation(WebKitNavigationPolicyDecision* decision, bool isNewWindow);
    void OnEvent(const GdkEvent& event);
    void HandOver(const char* address);
    void Fail(const char* why, const char* address = "");
    void Connect();

    const GameLine& game_;
    WebKitWebView* const view_;
    Overlay overlay_;
    std::vector<std::string> ownOrigins_;
    bool isFilm_ = false;       ///< an element of the page fills the view
    bool mayHandOver_ = false;  ///< an address to the game, for another window
};

}  // namespace pageview
