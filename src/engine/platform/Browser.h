#pragma once
/// Shows web pages: inside the game, in a view that lies over it, or outside.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace harvale {

/// A script that runs on the game's own sites, before the page's scripts. Other sites don't get it.
struct InjectedScript {
    std::vector<std::string> origins;  ///< as browsers write them: "https://farm.example", "http://127.0.0.1:8080"
    std::string script;
};

struct PageEvent {
    enum class Kind {
        Started,  ///< a page has appeared; `address` is the page's
        BackKey,  ///< Escape or Back was pressed while the page had the keyboard focus
        Closed,   ///< the page asks to be closed
        Outside,  ///< the address was opened in the system's browser or mail program instead
        Refused,  ///< the address may not or cannot be opened
        Failed,   ///< `address` didn't load, or is "" after a crash; loading the page again may help
    };
    Kind kind;
    std::string address;
};

/// A view for web pages inside the game, which closes when this object is destroyed.
class InsidePage {
public:
    virtual ~InsidePage() = default;
    virtual void Load(const std::string& address) = 0;
    /// The next event, oldest first; none when there are no more.
    virtual std::optional<PageEvent> NextEvent() = 0;
    /// Moves the page; `frame` is in pixels from the window's upper left corner. An empty frame hides it.
    virtual void Place(const Rect& frame) {}
    virtual void RunScript(const std::string& script) {}
    virtual bool CanGoBack() const { return false; }
    virtual void GoBack() {}
    virtual void ClearCache() {}
};

class Browser {
public:
    virtual ~Browser() = default;
    virtual std::unique_ptr<InsidePage> OpenInside(const Rect& frame, InjectedScript injected) = 0;
    virtual void OpenSafeView(const std::string& address) = 0;
    /// Opens a web page or a "mailto:" address outside the game. False, with a line in the log, when the address may
    /// not or cannot be opened.
    virtual bool OpenOutside(const std::string& address) = 0;
};

}  // namespace harvale
