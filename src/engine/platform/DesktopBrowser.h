#pragma once
/// Opens every page in the system's browser: a desktop has no other place for them.

#include "engine/platform/Browser.h"

namespace harvale {

class DesktopBrowser final : public Browser {
public:
    /// `opener` is the program that is given the address.
    explicit DesktopBrowser(std::string opener = "xdg-open") : opener(std::move(opener)) {}

    std::unique_ptr<InsidePage> OpenInside(const Rect& frame) override;
    void OpenSafeView(const std::string& address) override { OpenOutside(address); }
    bool OpenOutside(const std::string& address) override;

private:
    const std::string opener;
};

}  // namespace harvale
