#pragma once
/// Announces a fault that the test causes on purpose:
///
///     const ExpectedFault fault("Crop failed: ");
///
/// Without it, every exception that the engine catches and logs fails the running test. The test also fails if no such
/// fault is logged while this object exists.

#include <fmt/ranges.h>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Log.h"

namespace harvale {

class ExpectedFault {
public:
    /// `words` is any part of the logged line.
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

/// Records the log while it exists. Faults still fail the test.
class CapturedLog {
public:
    /// Records only lines of the level `lowest` and worse ones.
    explicit CapturedLog(LogLevel lowest = LogLevel::Plain);
    CapturedLog(const CapturedLog&) = delete;
    ~CapturedLog() { Log::SetListener(before); }

    std::vector<std::string> Take() { return std::exchange(lines, {}); }
    std::string Text() const { return fmt::format("{}\n", fmt::join(lines, "\n")); }

    std::vector<std::string> lines;

private:
    Log::Listener before;
};

}  // namespace harvale
