#pragma once
/// Plays everything for its usual time, but silently: for machines without a sound card, and for tests, which read what
/// plays.

#include <unordered_map>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/base/Event.h"

namespace harvale {

struct StartedSound {
    std::string clip;
    float volume;
    bool isLooping;
};

class SilentAudioDevice final : public AudioDevice {
public:
    explicit SilentAudioDevice(const std::string& folder) : AudioDevice(folder) {}

    Event<const StartedSound&> onStart;
    /// The clips that play at the moment, in the order in which they started.
    std::vector<std::string> Clips() const;

    Voice StartStream(const std::string& name, Stream stream) override;
    void Stop(Voice voice) override;
    bool IsPlaying(Voice voice) const override;
    void Advance(double seconds) override;

private:
    struct Playing {
        Voice voice;
        std::string clip;
        double secondsLeft;
        bool isLooping;
    };
    Voice StartFile(const std::string& clip, const std::string& path, float volume, bool isLooping) override;
    double Length(const std::string& path);

    std::vector<Playing> all;
    std::unordered_map<std::string, double> lengths;
    Voice lastVoice = 0;
};

}  // namespace harvale
