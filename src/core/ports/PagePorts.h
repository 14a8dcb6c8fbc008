#pragma once
/// How the device shows web pages. Until somebody plugs a browser in, no page opens.

#include <functional>
#include <memory>
#include <string>

#include "engine/base/ProcessValue.h"

namespace harvale {

class RectTransform;

/// A page inside the game, for as long as this lives.
class PageView {
public:
    virtual ~PageView() = default;
    /// Where pages cannot be shown inside the game, they open in the browser.
    virtual void Load(const std::string& address);
    virtual void ClearCache() {}
    virtual bool CanGoBack() const { return false; }
    virtual void GoBack() {}
    virtual void RunScript(const std::string& script) {}

    // The device calls these on the main thread.
    std::function<void(const std::string& address)> onPageStarted;
    std::function<void()> onBackKey;
    std::function<void()> onCloseRequested;
};

enum class ScreenOrientation { Portrait, Landscape, Automatic };

struct PagePorts {
    std::function<void(const std::string& address)> openBrowser = [](const std::string&) {};
    /// The browser that phones lay over an app, without access for the app. Elsewhere it is not asked for.
    std::function<void(const std::string& address)> openSafeView = [](const std::string&) {};
    std::function<std::unique_ptr<PageView>(RectTransform& frame)> openInside = [](RectTransform&) {
        return std::make_unique<PageView>();
    };
    std::function<void(ScreenOrientation)> turnScreen = [](ScreenOrientation) {};
};

inline ProcessValue<PagePorts> pagePorts;

inline void PageView::Load(const std::string& address) {
    pagePorts->openBrowser(address);
}

}  // namespace harvale
