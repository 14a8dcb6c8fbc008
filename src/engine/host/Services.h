#pragma once
/// The services of the running program, for whoever needs one: `Services::Settings()`, `Services::Http()`. The program
/// sets them up before the first scene; a test puts its own in their place.

#include <cstdint>
#include <optional>
#include <string>

namespace harvale {

class AudioDevice;
class HttpClient;
struct Platform;
class SettingsStore;

/// What the game runs on. Desktop players have `WebGl`.
enum class PlatformKind { WebGl, Android, Ios };
/// What they are called in the start options, and to the server.
inline constexpr const char* platformWords[] = {"webgl", "android", "ios"};

/// What the program was started with.
struct StartOptions {
    std::string serverUrl;   ///< the API's origin; "" = the local server
    std::string dataFolder;  ///< settings and caches
    PlatformKind platform = PlatformKind::WebGl;
    std::string appVersion = "1.0.0";
    int width = 1280, height = 720;
    std::string soundFile;          ///< takes what would be heard when there is no window
    bool isFilmed = false;          ///< draws each frame as a window does, though there is none
    std::optional<uint32_t> seed;   ///< of the game's chance; none makes each start another one
    int64_t startMilliseconds = 0;  ///< since 1970, on the game's calendar; 0 = as late as it is

    bool IsOnPhone() const { return platform != PlatformKind::WebGl; }
    const char* PlatformWord() const { return platformWords[size_t(platform)]; }
};

class Services {
public:
    static SettingsStore& Settings() { return Use(current.settings); }
    static HttpClient& Http() { return Use(current.http); }
    static AudioDevice& Audio() { return Use(current.audio); }
    static Platform& Outside() { return Use(current.outside); }
    static const StartOptions& Options() { return current.options; }

    SettingsStore* settings = nullptr;
    HttpClient* http = nullptr;
    AudioDevice* audio = nullptr;
    Platform* outside = nullptr;
    StartOptions options;

    /// Returns those that served before.
    static Services Replace(Services next);

private:
    template <class T>
    static T& Use(T* service) {
        if (!service) ThrowMissing();
        return *service;
    }
    [[noreturn]] static void ThrowMissing();
    static Services current;
};

}  // namespace harvale
