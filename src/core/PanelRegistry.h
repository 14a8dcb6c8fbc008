#pragma once
/// Lists all panels of the scene, so that code that doesn't know their classes can open and close them by name, and ask
/// whether one is open. Panels that derive from `Panel` (Panel.h) register by themselves; others do it in `OnClaimed`:
///
///     void MenuPanelUi::OnClaimed() {
///         PanelRegistry::Add(*this, {.isOpen = [this] { return isOpen; },
///                                    .open = [this] { Open(); },
///                                    .close = [this] { Close(); }});
///     }
///
/// A panel leaves the list when it is destroyed. One that the scene does not have counts as closed.

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

struct RegisteredPanel {
    std::function<bool()> isOpen;
    std::function<void()> open;   ///< null if other code may not open the panel
    std::function<void()> close;  ///< null if other code may not close it, as for tutorials

    /// No action popup is shown while the panel is open. On the farm, one that is already visible closes.
    bool refusesActionPopups = false;
    bool hidesDisplay = true;  ///< hides the buttons and figures around the farm while the panel is open

    /// Codes by which banners and quests open the panel or one of its pages.
    std::vector<std::pair<std::string, std::function<void()>>> codes;
};

class PanelRegistry {
public:
    static void Add(Component& panel, RegisteredPanel entry);

    // `panel` is the name of the panel's class, see PanelNames.h. A panel that the scene doesn't have counts as closed
    // and can't be opened.
    static bool IsOpen(std::string_view panel);
    static void Open(std::string_view panel);
    static void Close(std::string_view panel);  ///< does nothing if it is closed
    /// Takes the name of a class, or a code. For buttons, which are hidden if their panel can't be opened.
    static bool CanOpen(std::string_view panelOrCode);

    static bool IsAnyOpen();
    /// Closes all open panels that other code may close, in the order in which they were created.
    static void CloseAll();
    static bool IsAnyOpenThat(bool RegisteredPanel::*answer);

    /// False when no panel has that code.
    static bool OpenByCode(std::string_view code);
};

}  // namespace harvale
