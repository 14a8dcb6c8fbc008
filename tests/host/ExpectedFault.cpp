// Linked into all test programs but the fuzzer and that of the local server.

#include "host/ExpectedFault.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"

namespace harvale {
namespace {

ExpectedFault* innermost = nullptr;

}  // namespace

ExpectedFault::ExpectedFault(std::string words) : words(std::move(words)), outer(innermost) {
    innermost = this;
}

ExpectedFault::~ExpectedFault() {
    innermost = outer;
    EXPECT_GT(count, 0) << "Nothing was logged like \"" << words << "\"";
}

CapturedLog::CapturedLog(LogLevel lowest) {
    before = Log::SetListener([this, lowest](LogLevel level, std::string_view line) {
        if (level >= lowest) lines.emplace_back(line);
        if (before) before(level, line);
    });
}

/// Fails each test during which a fault is logged that no `ExpectedFault` announces.
class FaultWatcher : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override { Log::SetListener(&Hear); }
    void OnTestEnd(const testing::TestInfo&) override { Log::SetListener({}); }

    static void Hear(LogLevel level, std::string_view line) {
        if (level == LogLevel::Fault && !IsExpected(line)) ADD_FAILURE() << "A fault in the game: " << line;
    }

    static bool IsExpected(std::string_view line) {
        for (ExpectedFault* expected = innermost; expected; expected = expected->outer) {
            if (line.find(expected->words) == std::string_view::npos) continue;
            ++expected->count;
            return true;
        }
        return false;
    }
};

static const bool isWatching = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new FaultWatcher);
    return true;
}();

}  // namespace harvale
