#pragma once
/// The diagnostic log. Lines go to standard error, and tests may listen to them. Never log tokens, passwords or
/// balances.

#include <fmt/format.h>

#include <functional>
#include <string>
#include <string_view>

namespace harvale {

enum class LogLevel { Plain, Warning, Error, Fault, None };

class Log {
public:
    template <class... Args>
    static void Plain(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Plain, fmt::format(text, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Warning(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
    }
    template <class... Args>
    static void Error(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
    }
    /// For an unexpected exception that ended one call while the game goes on. It makes a running test fail.
    template <class... Args>
    static void Fault(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Fault, fmt::format(text, std::forward<Args>(args)...));
    }

    /// Gets every line, printed or not. `SetListener` returns the previous listener.
    using Listener = std::function<void(LogLevel, std::string_view)>;
    static Listener SetListener(Listener listener);
    /// Lines below this level are not printed.
    static void SetPrintedLevel(LogLevel level);
    /// False when the game runs in a window: no one reads its console.
    static inline bool hasReader = true;

private:
    static void Write(LogLevel level, const std::string& line);
};

}  // namespace harvale
