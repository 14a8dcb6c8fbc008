#include "economy/wallet/WithdrawalRules.h"

#include <cstdlib>

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

constexpr int mostPlaces = 2;

std::string Money(Decimal amount, const std::string& currencyId) {
    return PlainNumberText(amount.ToDouble()) + " " + ToUpper(currencyId);
}

bool IsTooSmall(Decimal amount, const WalletCurrency& currency) {
    return amount.IsBelow(Decimal(currency.minimumWithdraw)) || !Decimal(0).IsBelow(amount);
}

}  // namespace

Decimal WithdrawnWithin(int hours, const std::string& currencyId, const std::vector<TransactionData>& transactions,
                        DateTime now) {
    Decimal sum;
    for (const TransactionData& transaction : transactions) {
        if (transaction.type != TransactionData::WITHDRAW) continue;
        if (!EqualsIgnoreCase(transaction.currency, currencyId)) continue;
        if (std::abs(Truncate((now - transaction.updated_at).Hours())) > hours) continue;
        sum = sum + Decimal::Parse(transaction.amount).value_or(0);
    }
    return sum;
}

AmountValidation ValidateAmount(const std::string& typed, const WalletCurrency& currency, const WithdrawalRoom& room) {
    const std::optional<Decimal> amount = Decimal::Parse(typed);
    if (amount && amount->Places() > mostPlaces) return {false, "After decimal only 2 value are allowed.", true};
    if (!amount || IsTooSmall(*amount, currency)) {
        return {false, "Min withdraw amount is " + Money(Decimal(currency.minimumWithdraw), currency.id)};
    }
    const bool isWithinLimits = !Decimal(currency.oneDayLimit).IsBelow(room.withdrawnInOneDay + *amount) &&
                                !Decimal(currency.threeDayLimit).IsBelow(room.withdrawnInThreeDays + *amount);
    if (!isWithinLimits) return {false, "Limit Exceeded!", true};
    if (room.available.IsBelow(*amount)) return {false, "Insufficient balance to withdraw", true};
    return {true};
}

std::string ArrivingText(const std::string& typed, const WalletCurrency& currency) {
    const std::optional<Decimal> amount = Decimal::Parse(typed);
    if (!amount || IsTooSmall(*amount, currency)) return Money(0, currency.id);
    const bool isFeeTakenOff = EqualsIgnoreCase(currency.id, currency.feeCurrency);
    const Decimal arriving = isFeeTakenOff ? *amount - Decimal(currency.withdrawFee) : *amount;
    return Money(arriving.IsBelow(0) ? 0 : arriving, currency.id);
}

std::string FeeText(const WalletCurrency& currency) {
    return "Withdrawal Fee: " + Money(Decimal(currency.withdrawFee), currency.feeCurrency);
}

bool IsActivated(const Beneficiary& address) {
    return !EqualsIgnoreCase(address.state, "pending");
}

const Beneficiary* FindUsableAddress(const std::vector<Beneficiary>& addresses, int id, const std::string& currencyId) {
    const Beneficiary* address = FindBy(addresses, &Beneficiary::id, id);
    const bool isUsable = address && IsActivated(*address) && EqualsIgnoreCase(address->currency, currencyId);
    return isUsable ? address : nullptr;
}

}  // namespace harvale
