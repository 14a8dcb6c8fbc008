#include "server/WalletErrors.h"

#include <utility>

namespace harvale {
namespace {

constexpr std::pair<std::string_view, std::string_view> texts[] = {
    {"account.withdraw.non_integer_limit", "Limit Value you send could not be parsed into Integer type"},
    {"account.withdraw.invalid_limit", "Invalid limit"},
    {"account.withdraw.non_positive_page", "Page value must be positive"},
    {"account.withdraw.non_integer_otpe", "Otp value could not be parsed into Integer type"},
    {"account.withdraw.empty_otp", "Otp is missing, otp is empty"},
    {"account.withdraw.empty_rid", "Rid is missing, rid is empty"},
    {"account.withdraw.non_decimal_amount", "Amount value you send could not be parsed into Decimal type"},
    {"account.withdraw.non_positive_amount", "Amount value must be positive"},
    {"account.deposit.not_permitted", "Deposits are allowed after phone verification"},
    {"account.withdraw.not_permitted", "Please, pass the corresponding verification steps to withdraw funds"},
    {"account.withdraw.insufficient_balance", "Account balance is insufficient"},
    {"account.withdraw.invalid_amount", "Invalid withdraw amount"},
    {"account.withdraw.create_error", "Failed to create withdraw"},
    {"account.withdraw.invalid_otp", "Invalid otp"},
    {"account.withdraw.disabled_api", "Withdrawal API is disabled"},
    {"account.beneficiary.duplicate_address", "Address already exists"},
    {"account.beneficiary.invalid_state_for_withdrawal", "Selected Address is inactive"},
};

}  // namespace

std::string GetWalletErrorMsg(const std::string& serverErrorMsg) {
    for (const auto& [code, text] : texts) {
        if (code == serverErrorMsg) return std::string(text);
    }
    return serverErrorMsg;
}

std::string WalletErrorIn(const JsonValue& body) {
    const JsonValue::List& codes = body["errors"].Items();
    return codes.empty() ? "" : GetWalletErrorMsg(codes.front().AsText());
}

}  // namespace harvale
