#include "server/Orders.h"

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

}  // namespace harvale
