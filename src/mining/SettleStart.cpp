#include "mining/SettleStart.h"

#include "session/LoadGameData.h"

namespace harvale {

Task<Response> SettleStart(Response reply) {
    if (reply.isAnswered) co_return reply;
    co_await LoadGameData::instance()->ReloadAssetsBalance();
    reply.statusMessage =
        "The station did not answer. It may have started all the same: look at the active minings before you try "
        "again.";
    co_return reply;
}

}  // namespace harvale
