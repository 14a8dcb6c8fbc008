#pragma once
/// A fault that the test brings about on purpose:
///
///     const ExpectedFault fault("Crop failed: ");
///
/// Without it every exception that the engine catches and logs fails the test in which it happens. The test also fails
/// when no such line comes while this exists.

#include <fmt/ranges.h>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace harvale {

class ExpectedFault {
public:
    /// `words` is any part of the line in the log.
    explicit ExpectedFault(std::string words);
    ExpectedFault(const ExpectedFault&) = delete;
    ~ExpectedFault();

    int Count() const { return count; }

private:
    friend class FaultWatcher;
    std::string words;
    int count = 0;
    ExpectedFault* outer;
};

/// Keeps what is logged while it exists. Faults go on to fail the test.
class HeardLog {
public:
    /// Only lines of that level, and worse ones.
    explicit HeardLog(LogLevel lowest = LogLevel::Plain);
    HeardLog(const HeardLog&) = delete;
    ~HeardLog() { Log::SetListener(before); }

    std::vector<std::string> Take() { return std::exchange(lines, {}); }
    std::string Text() const { return fmt::format("{}\n", fmt::join(lines, "\n")); }

    std::vector<std::string> lines;

private:
    Log::Listener before;
};

}  // namespace harvale
