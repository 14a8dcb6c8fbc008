#include "farm/placing/TrayTile.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(TrayTile, Button)

void TrayTile::SetLook(Look next) {
    if (shownLook == next) return;
    shownLook = next;
    ShowState();
}

std::string_view TrayTile::RestingLook() const {
    switch (shownLook) {
        case Look::On:
            return "on";
        case Look::Impossible:
            return "disabled";
        default:
            return "";
    }
}

}  // namespace harvale
