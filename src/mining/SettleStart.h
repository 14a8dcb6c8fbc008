#pragma once
/// A mining that gets no answer may have begun all the same, and been paid:
///
///     const Response reply = co_await HV_Requests::instance()->StartAssetMining(...);
///     const Response outcome = co_await SettleStart(reply);
///     if (!outcome.success) co_return ShowFailure(outcome);

#include "engine/scene/Coroutine.h"
#include "server/Response.h"

namespace harvale {

/// Without an answer it says so, and the balances come anew before the player can try again. Others stay as they are.
Task<Response> SettleStart(Response reply);

}  // namespace harvale
