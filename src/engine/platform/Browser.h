#pragma once
/// Shows web pages: inside the game, in the view that phones lay over an app, or outside.

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Math.h"

namespace harvale {

/// A place for pages inside the game, for as long as it lives.
class InsidePage {
public:
    virtual ~InsidePage() = default;
    /// False when the address may not or cannot be opened.
    virtual bool Load(const std::string& address) = 0;
    virtual void RunScript(const std::string& script) {}
    virtual bool CanGoBack() const { return false; }
    virtual void GoBack() {}
    virtual void ClearCache() {}

    // Called on the main thread.
    std::function<void(const std::string& address)> onPageStarted;
    std::function<void()> onCloseRequested;
};

class Browser {
public:
    virtual ~Browser() = default;
    /// `frame` is in pixels of the window, from its upper left corner.
    virtual std::unique_ptr<InsidePage> OpenInside(const Rect& frame) = 0;
    virtual void OpenSafeView(const std::string& address) = 0;
    /// Also for "mailto:". False, with a line in the log, when the address may not or cannot be opened.
    virtual bool OpenOutside(const std::string& address) = 0;
};

}  // namespace harvale
