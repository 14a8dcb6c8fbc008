#include "session/Balance.h"

#include "session/LoadGameData.h"

namespace harvale {

/// The loader keeps the balance for the next farm, and tells the catalogue, whose funds follow.
void Balance::BalanceUpdate(const std::string& balanceString) {
    const std::optional<ParentData> message = DecodeFull<ParentData>(balanceString);
    if (!message || message->balance.currency.empty() || !LoadGameData::exists()) return;
    const BalanceInfo& latest = message->balance;
    LoadGameData::instance()->UpdateAssetsData(latest.currency, latest.balance, latest.locked);
}

}  // namespace harvale
