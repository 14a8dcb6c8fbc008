#pragma once
/// The machine's sound card. It asks for the next sounds from a thread of its own.

#include <SDL2/SDL_audio.h>

#include "engine/audio/AudioDevice.h"
#include "engine/audio/Mixer.h"

namespace harvale {

class SoundCard final : public AudioDevice {
public:
    /// None, with the reason in `problem`, when there is no card or it is taken.
    static std::unique_ptr<SoundCard> Open(const std::string& folder, std::string& problem);
    ~SoundCard() override;

    Voice StartStream(const std::string& name, Stream stream) override;
    void Stop(Voice voice) override;
    bool IsPlaying(Voice voice) const override;

private:
    explicit SoundCard(const std::string& folder) : AudioDevice(folder) {}
    Voice StartFile(const std::string& clip, const std::string& path, float volume, bool isLooping) override;
    static void Fill(void* self, Uint8* bytes, int byteCount);

    Mixer mixer;  ///< the card's thread uses it too: only while the card is locked
    SDL_AudioDeviceID card = 0;
};

}  // namespace harvale
