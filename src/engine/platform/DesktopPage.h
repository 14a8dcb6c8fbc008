#pragma once
/// A page inside the game's window, drawn by a separate program. When that program can't run, the system's browser
/// shows the page.

#include <deque>

#include "engine/platform/DesktopBrowser.h"
#include "engine/platform/PageProgram.h"

namespace harvale {

class DesktopPage final : public InsidePage {
public:
    DesktopPage(DesktopBrowser& browser, const Rect& frame, InjectedScript injected)
        : browser(browser), frame(frame), injected(std::move(injected)) {}

    void Load(const std::string& address) override;
    std::optional<PageEvent> NextEvent() override;
    void Place(const Rect& next) override;
    void RunScript(const std::string& script) override;
    bool CanGoBack() const override { return canGoBack; }
    void GoBack() override;

private:
    void StartProgram();
    void SendFrame();
    void LoadOutside();
    void Take(const PageProgram::Message& message);
    void OnProgramEnded();

    DesktopBrowser& browser;
    Rect frame;
    const InjectedScript injected;
    std::unique_ptr<PageProgram> program;
    std::deque<PageEvent> events;
    std::string wanted;      // the address that was asked for last
    bool isAwaited = false;  // true until the address loaded last has begun to show or failed
    bool canGoBack = false;
};

}  // namespace harvale
