#pragma once
/// Rules for withdrawals: amounts, limits, fees and addresses. The panels only show the results.

#include <string>
#include <vector>

#include "economy/wallet/TransactionData.h"
#include "economy/wallet/WalletCurrency.h"
#include "engine/text/Decimal.h"
#include "server/records/Wallet.h"

namespace harvale {

/// Sum of the withdrawals in the last `hours`. Ages are rounded down to whole hours: 24 h 59 min counts as 24 h.
Decimal WithdrawnWithin(int hours, const std::string& currencyId, const std::vector<TransactionData>& transactions,
                        DateTime now);

/// The player's available balance of a currency, and the sums that he has withdrawn lately.
struct WithdrawalRoom {
    Decimal available, withdrawnInOneDay, withdrawnInThreeDays;
};

struct AmountValidation {
    bool isAllowed = false;
    std::string help;      ///< message below the amount; "" for none
    bool isWrong = false;  ///< no further digit can correct the amount; false if it is only too small yet
};

AmountValidation ValidateAmount(const std::string& typed, const WalletCurrency& currency, const WithdrawalRoom& room);

/// The amount that arrives after the fee, such as "2496 HVX"; 0 if less than the smallest withdrawal was typed.
std::string ArrivingText(const std::string& typed, const WalletCurrency& currency);
/// "Withdrawal Fee: 4 HVX"
std::string FeeText(const WalletCurrency& currency);

/// The address with that id. Null when it has been deleted, waits for its PIN, or belongs to another currency.
const Beneficiary* FindUsableAddress(const std::vector<Beneficiary>& addresses, int id, const std::string& currencyId);

/// True once the address's PIN has been entered: no money can be sent there before.
bool IsActivated(const Beneficiary& address);

}  // namespace harvale
