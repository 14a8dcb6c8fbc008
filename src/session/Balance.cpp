#include "session/Balance.h"

#include "session/LoadGameData.h"

namespace harvale {

/// Updates the balance in the loader, which keeps it for the next farm. Except on the practice farm, the loader also
/// passes it on to the catalogue and funds.
void Balance::BalanceUpdate(const std::string& balanceString) {
    const std::optional<ParentData> message = DecodeFull<ParentData>(balanceString);
    if (!message || message->balance.currency.empty() || !LoadGameData::exists()) return;
    const BalanceInfo& latest = message->balance;
    LoadGameData::instance()->UpdateAssetsData(latest.currency, latest.balance, latest.locked);
}

}  // namespace harvale
