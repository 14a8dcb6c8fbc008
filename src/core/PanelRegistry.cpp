#include "core/PanelRegistry.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/ProcessValue.h"

namespace harvale {
namespace {

struct Entry {
    Ref<Component> component;
    RegisteredPanel panel;

    bool IsOpen() const { return component && panel.isOpen && panel.isOpen(); }
    bool IsNamed(std::string_view name) const { return component && component->type().name == name; }
};

ProcessValue<std::vector<Entry>> entries;

/// Returns a copy: its functions may create or destroy panels, which changes the list.
RegisteredPanel Find(std::string_view name) {
    for (const Entry& entry : *entries) {
        if (entry.IsNamed(name)) return entry.panel;
    }
    return {};
}

/// Returns the function that opens the page with that code; null if no panel has it.
std::function<void()> FindCode(std::string_view code) {
    for (const Entry& entry : *entries) {
        if (!entry.component) continue;
        for (const auto& [ownCode, open] : entry.panel.codes) {
            if (ownCode == code) return open;
        }
    }
    return nullptr;
}

}  // namespace

void PanelRegistry::Add(Component& panel, RegisteredPanel entry) {
    std::erase_if(*entries, [](const Entry& old) { return !old.component; });
    entries->push_back({panel, std::move(entry)});
}

bool PanelRegistry::IsOpen(std::string_view panel) {
    return std::any_of(entries->begin(), entries->end(),
                       [&](const Entry& entry) { return entry.IsNamed(panel) && entry.IsOpen(); });
}

void PanelRegistry::Open(std::string_view panel) {
    const RegisteredPanel found = Find(panel);
    if (!found.open) return Log::Warning("No panel of this scene opens as {}", panel);
    found.open();
}

bool PanelRegistry::CanOpen(std::string_view panelOrCode) {
    return Find(panelOrCode).open || FindCode(panelOrCode);
}

void PanelRegistry::Close(std::string_view panel) {
    const RegisteredPanel found = Find(panel);
    if (found.isOpen && found.isOpen() && found.close) found.close();
}

bool PanelRegistry::IsAnyOpen() {
    return std::any_of(entries->begin(), entries->end(), [](const Entry& entry) { return entry.IsOpen(); });
}

bool PanelRegistry::IsAnyOpenThat(bool RegisteredPanel::*answer) {
    return std::any_of(entries->begin(), entries->end(),
                       [answer](const Entry& entry) { return entry.panel.*answer && entry.IsOpen(); });
}

void PanelRegistry::CloseAll() {
    const std::vector<Entry> now = *entries;
    for (const Entry& entry : now) {
        if (entry.panel.close && entry.IsOpen()) entry.panel.close();
    }
}

bool PanelRegistry::OpenByCode(std::string_view code) {
    const std::function<void()> open = FindCode(code);
    if (!open) return false;
    open();
    return true;
}

}  // namespace harvale
