#pragma once
/// Writes the game's sound into a .wav file, frame by frame: testers can listen to it afterwards.

#include <fstream>
#include <vector>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/Mixer.h"

namespace harvale {

class SoundFile final : public AudioDevice {
public:
    /// The .wav file at `path` is complete once this object is destroyed.
    SoundFile(const std::string& folder, const std::string& path);
    ~SoundFile() override;

    Voice StartStream(const std::string& name, Stream stream) override { return mixer.Start(std::move(stream)); }
    void Stop(Voice voice) override { mixer.Stop(voice); }
    bool IsPlaying(Voice voice) const override { return mixer.IsPlaying(voice); }
    void Advance(double seconds) override;

private:
    Voice StartFile(const std::string& clip, const std::string& path, float volume, bool isLooping) override;
    void WriteHeader();

    std::ofstream file;
    Mixer mixer;
    std::vector<float> stereo;
    double secondsLeft = 0;  // time that isn't written yet, less than one sample
    uint32_t byteCount = 0;
};

}  // namespace harvale
