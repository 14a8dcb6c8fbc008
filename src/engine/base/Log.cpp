#include "engine/base/Log.h"

#include <cstdio>
#include <utility>

namespace harvale {
namespace {

Log::Listener theListener;
LogLevel printedLevel = LogLevel::Warning;

}  // namespace

Log::Listener Log::SetListener(Listener listener) {
    return std::exchange(theListener, std::move(listener));
}

void Log::SetPrintedLevel(LogLevel level) {
    printedLevel = level;
}

void Log::Write(LogLevel level, const std::string& line) {
    if (theListener) theListener(level, line);
    if (level < printedLevel) return;
    static constexpr const char* names[] = {"", "warning: ", "error: ", "error: "};
    std::fprintf(stderr, "%s%s\n", names[int(level)], line.c_str());
}

}  // namespace harvale
