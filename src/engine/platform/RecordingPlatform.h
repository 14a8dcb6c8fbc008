#pragma once
/// An outside world that only records the calls to it, for tests and for testers who drive the game from outside.
///
///     {"to": "browser", "url": "https://..."}   {"to": "haptics", "do": "vibrate"}
///
/// Tests play the outside world by raising the services' events: `platform.push->onTapped.Raise(notice)`.

#include "engine/platform/Platform.h"

namespace harvale {

struct RecordingPlatform final : Platform {
    explicit RecordingPlatform(const std::string& dataFolder);
    RecordingPlatform(const RecordingPlatform&) = delete;

    /// The calls since the last `Take`, oldest first.
    JsonValue::List Take() { return std::exchange(calls, {}); }
    void Record(const char* service, JsonValue::Object facts);

    /// The page inside the game; null while there is none.
    InsidePage* openPage = nullptr;

    // What the services answer, for tests to set.
    std::string copiedText;
    std::vector<std::string> installedApps;
    PushSubscription subscription;
    TextPairs tags;
    float keyboardHeight = 0;  ///< above 0, the keyboard is visible

private:
    JsonValue::List calls;
};

}  // namespace harvale
