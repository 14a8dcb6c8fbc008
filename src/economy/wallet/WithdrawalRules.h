#pragma once
/// What may be paid out, to whom, and what it costs. The panels only show what these say.

#include <string>
#include <vector>

#include "economy/wallet/TransactionData.h"
#include "economy/wallet/WalletCurrency.h"
#include "engine/text/Decimal.h"
#include "server/records/Wallet.h"

namespace harvale {

/// What the withdrawals of the last hours add up to. Of an hour that has begun, all counts: 24 h 59 min ago is still
/// within 24 hours.
Decimal WithdrawnWithin(int hours, const std::string& currencyId, const std::vector<TransactionData>& transactions,
                        DateTime now);

/// What a player has left of a currency, and what he has withdrawn of it already.
struct WithdrawalRoom {
    Decimal available, withdrawnInOneDay, withdrawnInThreeDays;
};

struct AmountVerdict {
    bool isAllowed = false;
    std::string help;      ///< "" while there is nothing to say
    bool isWrong = false;  ///< no further digit can mend it. An amount that is too small may still grow
};

AmountVerdict JudgeAmount(const std::string& typed, const WalletCurrency& currency, const WithdrawalRoom& room);

/// What arrives when the fee has been taken, such as "2496 HVX": nothing of less than the smallest withdrawal.
std::string ArrivingText(const std::string& typed, const WalletCurrency& currency);
/// "Withdrawal Fee: 4 HVX"
std::string FeeText(const WalletCurrency& currency);

/// The address with that id. Null when it has been deleted, waits for its PIN, or belongs to another currency.
const Beneficiary* FindUsableAddress(const std::vector<Beneficiary>& addresses, int id, const std::string& currencyId);

/// Whether an address can be used: its PIN has been entered.
bool IsActivated(const Beneficiary& address);

}  // namespace harvale
