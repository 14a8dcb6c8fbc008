#pragma once
/// Shows web pages: inside the game, in a view that lies over it, or outside.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace harvale {

/// What the game's own sites run before any script of theirs. No other page gets to see it.
struct PageGreeting {
    std::vector<std::string> origins;  ///< as browsers write them: "https://farm.example", "http://127.0.0.1:8080"
    std::string script;
};

struct PageEvent {
    enum class Kind {
        Started,  ///< a page is there; `address` is its own
        BackKey,  ///< pressed while the page had the keys
        Closed,   ///< the page asks for it
        Outside,  ///< the system's browser shows it: there is no place for it here
        Refused,  ///< the address may not or cannot be opened
        Failed,   ///< it did not come or has broken down; loading may help. `address` is that of a link that led there
    };
    Kind kind;
    std::string address;
};

/// A place for pages inside the game, for as long as it lives.
class InsidePage {
public:
    virtual ~InsidePage() = default;
    virtual void Load(const std::string& address) = 0;
    /// What has happened since the last call, oldest first.
    virtual std::optional<PageEvent> NextEvent() = 0;
    /// In pixels of the window, from its upper left corner. An empty frame hides the page.
    virtual void Place(const Rect& frame) {}
    virtual void RunScript(const std::string& script) {}
    virtual bool CanGoBack() const { return false; }
    virtual void GoBack() {}
    virtual void ClearCache() {}
};

class Browser {
public:
    virtual ~Browser() = default;
    virtual std::unique_ptr<InsidePage> OpenInside(const Rect& frame, PageGreeting greeting) = 0;
    virtual void OpenSafeView(const std::string& address) = 0;
    /// Also for "mailto:". False, with a line in the log, when the address may not or cannot be opened.
    virtual bool OpenOutside(const std::string& address) = 0;
};

}  // namespace harvale
