// What may be paid out, to whom, and what it costs.

#include "economy/wallet/WithdrawalRules.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace harvale {
namespace {

const DateTime now(2026, 5, 10, 12);

/// A withdrawal that was made that many minutes ago.
TransactionData Withdrawn(const char* amount, int minutesAgo, const char* currency = "usdt") {
    return TransactionData(Withdraws{.amount = amount,
                                     .updated_at = now.AddMinutes(-minutesAgo).Text(date_form::iso8601) + "Z",
                                     .currency = currency});
}

TEST(WithdrawalRules, OnlyWithdrawalsOfTheSameCurrencyAndTimeCount) {
    std::vector<TransactionData> history{
        Withdrawn("60", 10 * 60),      Withdrawn("1.5", 24 * 60 + 59), Withdrawn("30", 25 * 60),
        Withdrawn("500", 60, "trx"),   Withdrawn("7", 72 * 60 + 59),   Withdrawn("1000", 73 * 60),
        Withdrawn("nonsense", 2 * 60),
    };
    history.emplace_back(Deposits{.amount = "900", .created_at = now.Text(date_form::server), .currency = "usdt"}, "");
    EXPECT_EQ(WithdrawnWithin(24, "USDT", history, now).ToDouble(), 61.5);
    EXPECT_EQ(WithdrawnWithin(72, "usdt", history, now).ToDouble(), 98.5);
    EXPECT_EQ(WithdrawnWithin(72, "usdt", {}, now).ToDouble(), 0);
}

TEST(WithdrawalRules, AnAmountIsAllowedOrToldWhyNot) {
    const char *places = "After decimal only 2 value are allowed.", *tooSmall = "Min withdraw amount is 10 USDT",
               *limit = "Limit Exceeded!", *balance = "Insufficient balance to withdraw";
    struct Case {
        const char *typed, *available, *inOneDay, *inThreeDays, *help;
        bool isWrong;
    };
    for (const Case& c : {
             // The first two reach their limits exactly: 100 in one day, 300 in three.
             Case{"20.76", "500", "79.24", "79.24", "", false},
             {"20.76", "500", "0", "279.24", "", false},
             {"20.77", "500", "79.24", "79.24", limit, true},
             {"20.77", "500", "0", "279.24", limit, true},
             {"46.35", "46.35", "0", "0", "", false},
             {"46.36", "46.35", "0", "0", balance, true},
             {"10", "500", "0", "0", "", false},
             {"9.99", "500", "0", "0", tooSmall, false},
             {"15.50", "500", "0", "0", "", false},
             {"15.500", "500", "0", "0", places, true},
             {"-", "500", "0", "0", tooSmall, false},
             {".", "500", "0", "0", tooSmall, false},
             {"-50", "500", "0", "0", tooSmall, false},
         }) {
        SCOPED_TRACE(fmt::format("{} of {}", c.typed, c.available));
        const WalletCurrency usdt{.id = "usdt", .minimumWithdraw = 10, .oneDayLimit = 100, .threeDayLimit = 300};
        const AmountValidation validation = ValidateAmount(
            c.typed, usdt, {*Decimal::Parse(c.available), *Decimal::Parse(c.inOneDay), *Decimal::Parse(c.inThreeDays)});
        EXPECT_EQ(validation.help, c.help);
        EXPECT_EQ(validation.isAllowed, *c.help == 0);
        EXPECT_EQ(validation.isWrong, c.isWrong);
    }
    EXPECT_FALSE(ValidateAmount("0", {.id = "free", .oneDayLimit = 9, .threeDayLimit = 9}, {5, 0, 0}).isAllowed);
}

TEST(WithdrawalRules, TheFeeIsTakenOffOnlyInTheSameCurrency) {
    const auto arriving = [](const char* typed, const char* feeCurrency, double fee) {
        return ArrivingText(typed,
                            {.id = "usdt", .minimumWithdraw = 2, .withdrawFee = fee, .feeCurrency = feeCurrency});
    };
    EXPECT_EQ(arriving("20.3", "USDT", 0.1), "20.2 USDT");
    EXPECT_EQ(arriving("20.3", "hvx", 0.1), "20.3 USDT");
    EXPECT_EQ(arriving("3", "usdt", 4), "0 USDT");
    for (const char* typed : {"1.99", "", "-", "."}) EXPECT_EQ(arriving(typed, "usdt", 0.1), "0 USDT") << typed;
    EXPECT_EQ(FeeText({.id = "ph", .withdrawFee = 2.5, .feeCurrency = "hvx"}), "Withdrawal Fee: 2.5 HVX");
}

TEST(WithdrawalRules, MoneyGoesOnlyToTheChosenAddressAsItIsNow) {
    const AddressData same{"0xabc"};
    const std::vector<Beneficiary> saved{{.id = 1, .currency = "HVX", .state = "active", .data = same},
                                         {.id = 2, .currency = "ph", .state = "active", .data = same},
                                         {.id = 3, .currency = "ph", .state = "Pending", .data = {"0xdef"}}};
    EXPECT_EQ(FindUsableAddress(saved, 2, "ph")->id, 2) << "not the first one with that text";
    EXPECT_EQ(FindUsableAddress(saved, 1, "hvx")->id, 1);
    EXPECT_FALSE(FindUsableAddress(saved, 1, "ph"));
    EXPECT_FALSE(FindUsableAddress(saved, 3, "ph"));
    EXPECT_FALSE(FindUsableAddress(saved, 4, "ph")) << "deleted meanwhile";
}

TEST(TransactionData, TheNewestComeFirstAndUndatedOnesLast) {
    const auto at = [](int id, const char* created) {
        return TransactionData(Withdraws{.id = id, .created_at = created});
    };
    const auto sorted = NewestFirst({at(1, "2026-05-01 10:00:00"), at(2, "soon"), at(3, "2026-05-01T13:00:00+02:00"),
                                     at(4, "2026-05-01 10:00:00")});
    std::vector<int> order;
    for (const TransactionData& transaction : sorted) order.push_back(transaction.id);
    EXPECT_EQ(order, (std::vector{3, 1, 4, 2}));
}

}  // namespace
}  // namespace harvale
