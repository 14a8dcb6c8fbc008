#pragma once
/// A fault that the test brings about on purpose:
///
///     const ExpectedFault fault("Crop failed: ");
///
/// Without it every exception that the engine catches and logs fails the test in which it happens. The test also fails
/// when no such line comes while this exists.

#include <string>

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

}  // namespace harvale
