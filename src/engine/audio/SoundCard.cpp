#include "engine/audio/SoundCard.h"

#include <SDL2/SDL.h>

#include "engine/audio/OggStream.h"

namespace harvale {
namespace {

class CardLock {
public:
    explicit CardLock(SDL_AudioDeviceID card) : card(card) { SDL_LockAudioDevice(card); }
    ~CardLock() { SDL_UnlockAudioDevice(card); }
    CardLock(const CardLock&) = delete;

private:
    SDL_AudioDeviceID card;
};

}  // namespace

std::unique_ptr<SoundCard> SoundCard::Open(const std::string& folder, std::string& problem) {
    std::unique_ptr<SoundCard> device(new SoundCard(folder));
    SDL_AudioSpec wanted{};
    wanted.freq = OggStream::framesPerSecond;
    wanted.format = AUDIO_F32SYS;
    wanted.channels = 2;
    wanted.samples = 1024;
    wanted.callback = &SoundCard::Fill;
    wanted.userdata = device.get();
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) == 0) device->card = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
    if (!device->card) {
        problem = SDL_GetError();
        return nullptr;
    }
    SDL_PauseAudioDevice(device->card, 0);
    return device;
}

SoundCard::~SoundCard() {
    if (card) SDL_CloseAudioDevice(card);
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

AudioDevice::Voice SoundCard::StartFile(const std::string&, const std::string& path, float volume, bool isLooping) {
    const CardLock lock(card);
    return mixer.Start(path, volume, isLooping);
}

AudioDevice::Voice SoundCard::StartStream(const std::string&, Stream stream) {
    const CardLock lock(card);
    return mixer.Start(std::move(stream));
}

void SoundCard::Stop(Voice voice) {
    const CardLock lock(card);
    mixer.Stop(voice);
}

bool SoundCard::IsPlaying(Voice voice) const {
    const CardLock lock(card);
    return mixer.IsPlaying(voice);
}

void SoundCard::Fill(void* self, Uint8* bytes, int byteCount) {
    constexpr int bytesPerFrame = 2 * sizeof(float);
    static_cast<SoundCard*>(self)->mixer.Mix(reinterpret_cast<float*>(bytes), byteCount / bytesPerFrame);
}

}  // namespace harvale
