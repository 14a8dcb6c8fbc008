#include "core/AudioManager.h"

#include "core/CoreTest.h"
#include "core/FishingAudioManager.h"
#include "core/SeedingAudioManager.h"

namespace harvale {
namespace {

/// Writes down what would be heard.
struct Ears {
    struct Source : SoundSource {
        Ears& ears;
        bool isPlaying = false;
        explicit Source(Ears& ears) : ears(ears) {}
        void Play() override {
            isPlaying = true;
            ears.heard.push_back(clip + (isLooping ? " on and on" : ""));
        }
        void Stop() override {
            if (std::exchange(isPlaying, false)) ears.heard.push_back(clip + " ends");
        }
        bool IsPlaying() const override { return isPlaying; }
        void PlayOnce(const std::string& sound, float part) override {
            ears.heard.push_back(fmt::format("{} at {:.2f}", sound, part * volume));
        }
    };
    std::vector<std::string> heard;
    std::vector<std::string> Take() { return std::exchange(heard, {}); }
};

struct AudioManagerTest : CoreTest {
    Ears ears;

    AudioManagerTest() {
        soundPorts->makeSource = [this] { return std::make_shared<Ears::Source>(ears); };
    }
    Ref<GameObject> MakeFrom(const std::string& text) {
        const Ref<GameObject> made = GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(text)));
        Frame();
        return made;
    }
    Ref<GameObject> MakeManager() {
        return MakeFrom(R"({"name": "Sounds", "AudioManager": {
            "bgm": {"name": "FarmMusic", "isLooping": true, "playOnAwake": true},
            "sounds": [{"name": "pop"}, {"name": "pop", "clip": "other"},
                       {"name": "wind", "clip": "FarmAmbience", "isLooping": true, "playOnAwake": true}]}})");
    }
};

using testing::ElementsAre;

TEST_F(AudioManagerTest, PlaysByName) {
    MakeManager();
    EXPECT_THAT(ears.Take(), ElementsAre("FarmMusic on and on", "FarmAmbience on and on"));
    AudioManager::instance()->Play("pop", 0.8F);
    AudioManager::instance()->Play("unknown", 1);
    EXPECT_THAT(ears.Take(), ElementsAre("pop at 0.40"));
    AudioManager::instance()->StopAudio("wind");
    EXPECT_THAT(ears.Take(), ElementsAre("FarmAmbience ends"));
}

TEST_F(AudioManagerTest, TheDeviceRemembersWhatIsOff) {
    settings.SetInteger("isMuted", 2);  // only 1 is off
    settings.SetInteger("isBGMMuted", 1);
    MakeManager();
    AudioManager& audio = *AudioManager::instance();
    EXPECT_THAT(ears.Take(), ElementsAre("FarmAmbience on and on"));
    audio.ToggleAudioMusic();
    EXPECT_THAT(ears.Take(), ElementsAre("FarmMusic on and on"));
    audio.ToggleAudioMusic();
    EXPECT_THAT(ears.Take(), ElementsAre("FarmMusic ends"));
    audio.ToggleAudioSound();
    audio.Play("pop", 1);
    EXPECT_TRUE(ears.Take().empty()) << "what plays goes on";
    EXPECT_EQ(settings.GetInteger("isMuted"), 1);
    EXPECT_EQ(settings.GetInteger("isBGMMuted"), 1);
    audio.ToggleAudioSound();
    EXPECT_THAT(ears.Take(), ElementsAre("FarmAmbience on and on"));
    audio.ResetAudioSoundsSettings();
    EXPECT_THAT(ears.Take(), ElementsAre("FarmMusic on and on"));
    EXPECT_EQ(settings.GetInteger("isBGMMuted"), 1);
}

TEST_F(AudioManagerTest, MiniGamesHaveSoundsOfTheirOwn) {
    MakeFrom(R"({"name": "Lake", "FishingAudioManager": {"sounds": [
        {"name": "HookDip", "volume": 0.4}, {"name": "LakeAmbience", "isLooping": true, "playOnAwake": true}]}})");
    FishingAudioManager::instance()->Play(FishingAudioManager::HOOK_DIP_SOUND);
    EXPECT_THAT(ears.Take(), ElementsAre("LakeAmbience on and on", "HookDip at 0.40"));

    settings.SetInteger("isMuted", 1);
    MakeFrom(R"({"name": "Field", "SeedingAudioManager": {"sounds": [
        {"name": "Winner"}, {"name": "DroneSound", "playOnAwake": true}]}})");
    SeedingAudioManager::instance()->Play(SeedingAudioManager::SEEDING_WINNER_SOUND);
    EXPECT_THAT(ears.Take(), ElementsAre("DroneSound")) << "the beginning is heard all the same";
}

TEST_F(AudioManagerTest, TapsAreHeard) {
    MakeView("core/Sounds");
    ears.Take();
    SceneFile::Make("controls/Button", canvas);
    Frame();
    Input::Get().MovePointer({960, 540});
    Input::Get().PressButton(0);
    Frame();
    Input::Get().ReleaseButton(0);
    Frame();
    EXPECT_THAT(ears.Take(), ElementsAre("pop at 0.35"));
}

}  // namespace
}  // namespace harvale
