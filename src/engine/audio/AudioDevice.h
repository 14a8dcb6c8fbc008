#pragma once
/// What plays the game's sounds: the machine's sound card, or nothing that can be heard. Scenes play through an
/// `AudioSource`.

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <unordered_set>

namespace harvale {

class AudioDevice {
public:
    /// One sounding clip. 0 names none; numbers are never used again.
    using Voice = uint32_t;

    /// The sound card with the .ogg files of a folder. Without a card: a line in the log, then silence.
    static std::unique_ptr<AudioDevice> Open(const std::string& folder);
    virtual ~AudioDevice() = default;

    /// A clip is a file's name without its ending. A missing one is logged once and gives 0.
    Voice Start(const std::string& clip, float volume, bool isLooping);
    /// Adds that many frames of two channels to those that sound already, 44,100 for a second. A sound card asks for
    /// them from a thread of its own.
    using Stream = std::function<void(float* stereo, int frameCount)>;
    /// Sound that is made while it plays, until it is stopped.
    virtual Voice StartStream(const std::string& name, Stream stream) = 0;
    virtual void Stop(Voice voice) = 0;
    virtual bool IsPlaying(Voice voice) const = 0;

    /// Time passes, once a frame, also while the game is paused. A sound card has a clock of its own.
    virtual void Advance(double seconds) {}

protected:
    explicit AudioDevice(std::string folder) : folder(std::move(folder)) {}

private:
    virtual Voice StartFile(const std::string& clip, const std::string& path, float volume, bool isLooping) = 0;

    const std::string folder;
    std::unordered_set<std::string> missingClips;
};

}  // namespace harvale
