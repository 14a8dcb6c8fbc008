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
    /// An exception that nobody had counted on: it ended one call, and the game goes on. Tests fail by it.
    template <class... Args>
    static void Fault(fmt::format_string<Args...> text, Args&&... args) {
        Write(LogLevel::Fault, fmt::format(text, std::forward<Args>(args)...));
    }

    /// Gets every line, whether or not it is printed. Returns the listener that stood there before.
    using Listener = std::function<void(LogLevel, std::string_view)>;
    static Listener SetListener(Listener listener);
    /// Lines below this level are not printed.
    static void SetPrintedLevel(LogLevel level);
    /// Whoever drives or tests the game reads the printed lines; a player does not.
    static inline bool hasReader = true;

private:
    static void Write(LogLevel level, const std::string& line);
};

}  // namespace harvale
