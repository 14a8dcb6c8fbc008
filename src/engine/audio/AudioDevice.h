#pragma once
/// Plays the game's sounds: on the sound card, into a file or silently. Scenes play clips through an `AudioSource`.

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_set>

namespace harvale {

class AudioDevice {
public:
    /// The number of a clip that plays. 0 stands for none; numbers are never used again.
    using Voice = uint32_t;

    /// Opens the sound card, to play the .ogg files of a folder. Without a card, the game logs that and stays silent.
    static std::unique_ptr<AudioDevice> Open(const std::string& folder);
    virtual ~AudioDevice() = default;

    /// Plays a clip, named like its file without ".ogg". A missing clip is logged once and gives 0.
    Voice Start(const std::string& clip, float volume, bool isLooping);
    /// Adds `frameCount` frames of two channels to the sound in `stereo`, 44,100 for a second. A sound card calls it on
    /// a thread of its own.
    using Stream = std::function<void(float* stereo, int frameCount)>;
    /// Plays sound that `stream` makes as it is needed, until the voice is stopped.
    virtual Voice StartStream(const std::string& name, Stream stream) = 0;
    virtual void Stop(Voice voice) = 0;
    virtual bool IsPlaying(Voice voice) const = 0;

    /// Called once a frame, also while the game is paused. The silent device plays by these seconds; a sound card has a
    /// clock of its own.
    virtual void Advance(double seconds) {}

protected:
    explicit AudioDevice(std::string folder) : folder(std::move(folder)) {}

private:
    virtual Voice StartFile(const std::string& clip, const std::string& path, float volume, bool isLooping) = 0;

    const std::string folder;
    std::unordered_set<std::string> missingClips;
};

}  // namespace harvale
