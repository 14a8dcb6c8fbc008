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

/// False on the world map, which has no `PopupPanel` for the message.
bool Orders::CanBeTold() {
    return PopupPanel::exists();
}

}  // namespace harvale
