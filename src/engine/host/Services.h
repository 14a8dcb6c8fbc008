#pragma once
/// The running program's services, available everywhere: `Services::Settings()`, `Services::Http()`. The program sets
/// them up before the first scene; a test puts its own in their place.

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
/// Names of the platforms in the start options and in requests to the server.
inline constexpr const char* platformWords[] = {"webgl", "android", "ios"};

struct StartOptions {
    std::string serverUrl;   ///< the API's origin; "" = the local server
    std::string dataFolder;  ///< folder for settings and caches
    PlatformKind platform = PlatformKind::WebGl;
    std::string appVersion = "1.0.0";
    int width = 1280, height = 720;
    std::string soundFile;          ///< records the sound when there is no window
    bool isFilmed = false;          ///< draws each frame, though there is no window
    std::optional<uint32_t> seed;   ///< for random numbers; none: a new one at each start
    int64_t startMilliseconds = 0;  ///< the game's time at the start, since 1970; 0 = now

    bool IsOnPhone() const { return platform != PlatformKind::WebGl; }
    const char* PlatformWord() const { return platformWords[size_t(platform)]; }
};

class Services {
public:
    static SettingsStore& Settings() { return Use(current.settings); }
    static HttpClient& Http() { return Use(current.http); }
    static AudioDevice& Audio() { return Use(current.audio); }
    static harvale::Platform& Platform() { return Use(current.platform); }
    static const StartOptions& Options() { return current.options; }

    SettingsStore* settings = nullptr;
    HttpClient* http = nullptr;
    AudioDevice* audio = nullptr;
    harvale::Platform* platform = nullptr;
    StartOptions options;

    /// Sets the running program's services, and returns the previous ones.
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
