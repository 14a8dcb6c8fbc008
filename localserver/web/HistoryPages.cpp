#include "localserver/web/HistoryPages.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <functional>

#include "localserver/game/Markets.h"
#include "localserver/game/Player.h"
#include "localserver/web/Pages.h"
#include "localserver/web/SignInPage.h"

namespace localserver {
namespace {

constexpr size_t mostLines = 50;

std::string DescribeTransfer(const World& world, const Json& transfer) {
    const std::string& state = transfer["state"].Text();
    const bool isDone = state == "collected" || state == "succeed";
    return fmt::format("{:.12g} {}, {}", transfer["amount"].Number(), world.AssetName(transfer["currency"].Text()),
                       isDone ? "arrived" : "on the way");
}

std::string DescribeTrade(const World& world, const Json& trade) {
    return fmt::format("{} {} {} for {} {} each", trade["side"].Text() == "buy" ? "Bought" : "Sold",
                       trade["amount"].Scalar(), world.AssetName(trade["base"].Text()), trade["price"].Scalar(),
                       world.AssetName(trade["quote"].Text()));
}

std::string DescribeHealth(const World& world, const Json& change) {
    return fmt::format("{}: {:+.12g} %", world.AssetName(change["asset"].Text()), change["healthChangeBy"].Number());
}

/// A line about a prize; "" for rounds that have won nothing.
std::string DescribePrize(const World& world, const Json& score) {
    if (score["_prize"].Number() == 0) return "";
    return fmt::format("{}: {} {}", score["_tournament"].Text(), score["_prize"].Scalar(),
                       world.AssetName(score["_currency"].Text()));
}

struct History {
    std::string_view path;
    const char* title;
    const char* kind;  ///< kind of the records that the page lists
    const char* time;  ///< member with their time
    std::string (*tell)(const World& world, const Json& record);
};

constexpr History histories[] = {
    {"pages/depositHistory", "Your deposits", "deposit", "created_at", DescribeTransfer},
    {"pages/withdrawHistory", "Your withdrawals", "withdrawal", "created_at", DescribeTransfer},
    {"pages/tradeHistory", "Your trades", "trade", "at", DescribeTrade},
    {"pages/animalHealthHistory", "How your animals were", "healthChange", "createdAt", DescribeHealth},
    {"pages/rewardsHistory", "Your prizes", "pastScore", "_paidAt", DescribePrize},
};

const History* HistoryAt(std::string_view path) {
    const auto* history = std::ranges::find(histories, path, &History::path);
    return history == std::end(histories) ? nullptr : history;
}

/// Sorts the latest record first, as each line begins with its time.
std::string LinesOf(const History& history, const World& world, const Player& player) {
    const bool isTrade = history.kind == std::string_view("trade");
    std::vector<std::string> lines;
    for (const Json& record : isTrade ? TradesOf(world, player) : player.All(history.kind)) {
        const std::string told = history.tell(world, record);
        if (!told.empty()) lines.push_back(fmt::format("<p>{}<br>{}</p>", record[history.time].Text(), told));
    }
    std::ranges::sort(lines, std::greater());
    lines.resize(std::min(lines.size(), mostLines));
    return lines.empty() ? "<p>Nothing yet.</p>" : fmt::format("{}", fmt::join(lines, ""));
}

}  // namespace

bool IsHistoryPage(std::string_view path) {
    return HistoryAt(path) != nullptr;
}

HttpReply AnswerHistoryPage(World& world, const HttpRequest& request, const Json& values) {
    const Player player = PlayerOfPage(world, request, values);
    if (player.id() == 0) return SignInPage();
    const History& history = *HistoryAt(request.path);
    return WebPage(history.title, LinesOf(history, world, player));
}

}  // namespace localserver
