#include "core/AudioManager.h"

#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/ui/Control.h"

namespace harvale {
namespace {

constexpr const char* soundsOff = "isMuted";
constexpr const char* musicOff = "isBGMMuted";
constexpr float sharedVolume = 0.5F;
constexpr float tapVolume = 0.7F;

void PlayTap(const std::string& sound) {
    if (AudioManager::exists()) AudioManager::instance()->Play(sound, tapVolume);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(AudioManager, Component, bgm, sounds)

bool AudioManager::AreSoundsStoredAsOff() {
    return Services::Settings().GetInteger(soundsOff) == 1;
}

void AudioManager::OnStart() {
    isMusicOff = Services::Settings().GetInteger(musicOff) == 1;
    areSoundsOff = AreSoundsStoredAsOff();
    bgm.audioSource = MakeAudioSource(bgm.volume);
    book.SetUp(sounds, sharedVolume);
    InitializeMusic();
    InitializeSounds();
    Control::SetSoundPlayer(&PlayTap);
}

void AudioManager::PlayMusic(const std::string& clip, float volume) {
    if (!ownMusic) ownMusic = bgm;
    ChangeMusic({.name = clip, .isLooping = true, .playOnAwake = true, .volume = volume});
}

void AudioManager::PlayOwnMusic() {
    if (ownMusic) ChangeMusic(*std::exchange(ownMusic, {}));
}

void AudioManager::ChangeMusic(Sounds music) {
    if (bgm.audioSource) bgm.audioSource->Stop();
    bgm = std::move(music);
    bgm.audioSource = MakeAudioSource(bgm.volume);
    InitializeMusic();
}

void AudioManager::InitializeMusic() {
    if (bgm.name.empty() || !bgm.audioSource) return;
    bgm.audioSource->isLooping = bgm.isLooping;
    if (bgm.playOnAwake && !isMusicOff) bgm.Start();
}

void AudioManager::InitializeSounds() {
    if (!areSoundsOff) book.StartOpeningSounds();
}

void AudioManager::Play(const std::string& id, float volume) {
    if (areSoundsOff) return;
    if (const Sounds* sound = book.Find(id)) sound->PlayOnce(volume);
}

void AudioManager::StopAudio(const std::string& id) {
    if (const Sounds* sound = book.Find(id)) sound->audioSource->Stop();
}

void AudioManager::ToggleAudioMusic() {
    isMusicOff = !isMusicOff;
    Services::Settings().SetInteger(musicOff, isMusicOff ? 1 : 0);
    if (!isMusicOff)
        InitializeMusic();
    else if (bgm.audioSource)
        bgm.audioSource->Stop();
}

void AudioManager::ToggleAudioSound() {
    areSoundsOff = !areSoundsOff;
    Services::Settings().SetInteger(soundsOff, areSoundsOff ? 1 : 0);
    InitializeSounds();
}

void AudioManager::ResetAudioSoundsSettings() {
    areSoundsOff = isMusicOff = false;
    InitializeMusic();
}

}  // namespace harvale
