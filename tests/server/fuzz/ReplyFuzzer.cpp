// Feeds spoilt replies to every operation of the request client: `fuzz_replies SECONDS [SEED]`. It ends with 0 when
// nothing broke; the sanitizers end it otherwise, and the operation and the reply stand in its last lines. Make a row
// of them in EndpointTest.cpp.

#include <sanitizer/common_interface_defs.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <random>

#include "../EndpointRow.h"
#include "../LaunchSample.h"
#include "engine/base/Log.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/scene/World.h"
#include "engine/storage/SettingsStore.h"
#include "server/records/LaunchData.h"

namespace harvale {
namespace {

const char* operation = "";
std::string reply;

}  // namespace

// Stands in for the real client when this program is linked: every request gets the same reply at once.
struct HttpClient::Exchange {};
class HttpClient::Worker {};
HttpClient::HttpClient(std::string) {}
HttpClient::~HttpClient() = default;
void HttpClient::Send(HttpRequest, ReplyHandler onReply) {
    onReply({.outcome = HttpOutcome::Success, .status = 200, .body = reply});
}

namespace {

/// Swaps, cuts, repeats and replaces pieces of a text, a few at a time.
class Spoiler {
public:
    explicit Spoiler(uint32_t seed) : random(seed) {}

    size_t Below(size_t limit) { return std::uniform_int_distribution<size_t>(0, limit - 1)(random); }

    std::string Spoil(std::string text) {
        for (size_t changes = 1 + Below(4); changes > 0 && !text.empty(); --changes) {
            const size_t start = Below(text.size()), length = Below(std::min<size_t>(text.size() - start, 12) + 1);
            text.replace(start, length, Piece(text));
        }
        return text;
    }

private:
    std::string Piece(const std::string& text) {
        static const std::string pieces[] = {"null",
                                             "true",
                                             "\"\"",
                                             "{}",
                                             "[]",
                                             "-1",
                                             "1e999",
                                             "99999999999999999999",
                                             "0.5",
                                             "\"x\"",
                                             "\\ud83d",
                                             "\xFF",
                                             "\"{\\\"a\\\":1}\"",
                                             "[null]",
                                             std::string(1, '\0'),
                                             std::string(3000, '['),
                                             ",",
                                             ":",
                                             "\"",
                                             "{",
                                             "}"};
        if (Below(3) != 0) return pieces[Below(std::size(pieces))];
        const size_t start = Below(text.size());
        return text.substr(start, Below(80));
    }

    std::mt19937 random;
};

std::vector<EndpointRow> AllRows() {
    std::vector<EndpointRow> all;
    for (auto* rows : {AccountRows, EconomyRows, FarmRows, GameRows}) {
        for (EndpointRow& row : rows()) all.push_back(std::move(row));
    }
    all.push_back({ASK(GetLaunchData()), "", Sender::None, "", Data(launchData)});
    return all;
}

void TellLastReply() {
    std::fprintf(stderr, "\nOperation: %s\nReply: %s\n", operation, JsonValue(reply).ToJson().c_str());
}

void Require(bool condition) {
    if (condition) return;
    TellLastReply();
    std::abort();
}

int Run(double seconds, uint32_t seed) {
    const std::string folder = std::filesystem::temp_directory_path() / fmt::format("harvale-fuzz-{}", getpid());
    SettingsStore settings(folder);
    HttpClient http;
    Services::Replace({&settings, &http});
    World world;
    Spoiler spoiler(seed);
    const std::vector<EndpointRow> rows = AllRows();
    const auto end = std::chrono::steady_clock::now() + std::chrono::duration<double>(seconds);
    size_t count = 0;
    for (; std::chrono::steady_clock::now() < end; ++count) {
        const EndpointRow& row = rows[spoiler.Below(rows.size())];
        operation = row.operation;
        reply = spoiler.Spoil(row.reply);
        Task<Seen> task = row.ask(*HV_Requests::instance());
        Require(task.IsDone());
        const Seen seen = task.Take();
        Require(seen.success || seen.result.IsNull());
    }
    std::printf("%zu replies, seed %u\n", count, seed);
    std::filesystem::remove_all(folder);
    return 0;
}

}  // namespace
}  // namespace harvale

int main(int count, char** arguments) {
    using namespace harvale;
    Log::SetPrintedLevel(LogLevel(int(LogLevel::Error) + 1));
    __sanitizer_set_death_callback(TellLastReply);
    return Run(count > 1 ? std::atof(arguments[1]) : 10,
               count > 2 ? uint32_t(std::atoi(arguments[2])) : std::random_device{}());
}
