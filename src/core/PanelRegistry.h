#pragma once
/// All panels of the scene, so that services below them can ask whether one is open, close them, and open one by name.
/// Those that derive from `Panel` (Panel.h) register by themselves; others do when they are created:
///
///     void ShopPanelUi::OnClaimed() {
///         PanelRegistry::Add(*this, {.isOpen = [this] { return isOpened; },
///                                    .open = [this] { Open(); },
///                                    .close = [this] { Close(); },
///                                    .codes = {{BillboardPanelCodeConst::SHOP, [this] { Open(); }},
///                                              {BillboardPanelCodeConst::SHOP_PACKS, [this] { OpenPacks(); }}}});
///     }
///
/// It leaves the list when it is destroyed. A panel that the scene does not have counts as closed.

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Component.h"

namespace harvale {

struct RegisteredPanel {
    std::function<bool()> isOpen;
    std::function<void()> open;   ///< none: nobody else opens it
    std::function<void()> close;  ///< none: it stays when the others are closed, as tutorials do

    /// None is shown while this is open, and one that shows goes as soon as it opens.
    bool refusesActionPopups = false;
    bool hidesDisplay = true;  ///< the buttons and figures around the farm step aside

    /// Codes by which banners and quests open it or one of its pages.
    std::vector<std::pair<std::string, std::function<void()>>> codes;
};

class PanelRegistry {
public:
    static void Add(Component& panel, RegisteredPanel entry);

    // By the name of the panel's class, as PanelNames.h lists them. A panel that the scene does not have is closed and
    // cannot be opened.
    static bool IsOpen(std::string_view panel);
    static void Open(std::string_view panel);
    static void Close(std::string_view panel);  ///< when it is open
    /// By the class or a code. A button whose panel cannot be opened does not show.
    static bool CanOpen(std::string_view panelOrCode);

    static bool IsAnyOpen();
    /// Closes whatever is open, in the order in which the panels were created.
    static void CloseAll();
    static bool IsAnyOpenThat(bool RegisteredPanel::*answer);

    /// False when no panel has that code.
    static bool OpenByCode(std::string_view code);
};

}  // namespace harvale
