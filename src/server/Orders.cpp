#include "server/Orders.h"

#include "core/PopupPanel.h"

namespace harvale {

Task<bool> Orders::Renew() {
    const Ref<Component> keeper = owner;
    const int turn = ++renewals;
    const bool hasCome = co_await load();
    if (keeper && hasCome && turn == renewals) isInDoubt = false;
    co_return hasCome;
}

Task<bool> Orders::BeginDoubt() {
    isInDoubt = true;
    return Renew();
}

/// The world map has no toasts.
bool Orders::CanBeTold() {
    return PopupPanel::exists();
}

}  // namespace harvale
