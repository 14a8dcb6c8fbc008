#include "core/AudioManager.h"

#include "core/CoreTest.h"
#include "core/FishingAudioManager.h"
#include "core/SeedingAudioManager.h"

namespace harvale {
namespace {

struct AudioManagerTest : CoreTest {
    AudioManagerTest() {
        audio.onStart.Add([this](const StartedSound& sound) {
            started.push_back(fmt::format("{} {:.2f}{}", sound.clip, sound.volume, sound.isLooping ? " loop" : ""));
        });
    }
    /// Returns the sounds that have started since the last call.
    std::vector<std::string> Take() { return std::exchange(started, {}); }
    Ref<GameObject> MakeFrom(const std::string& text) {
        const Ref<GameObject> made = GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(text)));
        Frame();
        return made;
    }
    Ref<GameObject> MakeManager() {
        return MakeFrom(R"({"name": "Sounds", "AudioManager": {
            "bgm": {"name": "FarmMusic", "isLooping": true, "playOnAwake": true},
            "sounds": [{"name": "pop"}, {"name": "pop", "clip": "other"},
                       {"name": "wind", "clip": "LakeAmbience", "isLooping": true, "playOnAwake": true}]}})");
    }

    std::vector<std::string> started;
};

using testing::ElementsAre;
using testing::UnorderedElementsAre;

TEST_F(AudioManagerTest, PlaysByName) {
    MakeManager();
    EXPECT_THAT(Take(), ElementsAre("FarmMusic 1.00 loop", "LakeAmbience 1.00 loop"));
    AudioManager::instance()->Play("pop", 0.8F);
    AudioManager::instance()->Play("unknown", 1);
    EXPECT_THAT(Take(), ElementsAre("pop 0.40"));
    AudioManager::instance()->StopAudio("wind");
    EXPECT_THAT(audio.Clips(), ElementsAre("FarmMusic", "pop"));
}

TEST_F(AudioManagerTest, NothingPlaysTwiceAtOnce) {
    MakeView("core/Sounds");
    Take();
    for (const double later : {0.0, 0.02, 0.2}) {
        Advance(later);
        for (const char* sound : {"pop", "gridMove", "pop"}) AudioManager::instance()->Play(sound, 1);
    }
    EXPECT_THAT(Take(), ElementsAre("pop 0.50", "gridMove 0.50", "pop 0.50", "pop 0.50", "gridMove 0.50"))
        << "quick taps are all heard, but gridMove is alone";
    AudioManager::instance()->StopAudio("gridMove");
    EXPECT_THAT(audio.Clips(), ElementsAre("FarmMusic", "pop"));
}

TEST_F(AudioManagerTest, TheDeviceRemembersWhatIsOff) {
    settings.SetInteger("isMuted", 2);  // only 1 turns the sounds off
    settings.SetInteger("isBGMMuted", 1);
    MakeManager();
    AudioManager& manager = *AudioManager::instance();
    EXPECT_THAT(Take(), ElementsAre("LakeAmbience 1.00 loop"));
    manager.ToggleAudioMusic();
    EXPECT_THAT(Take(), ElementsAre("FarmMusic 1.00 loop"));
    manager.ToggleAudioMusic();
    EXPECT_THAT(audio.Clips(), ElementsAre("LakeAmbience"));
    manager.ToggleAudioSound();
    manager.Play("pop", 1);
    EXPECT_TRUE(Take().empty());
    EXPECT_THAT(audio.Clips(), ElementsAre("LakeAmbience")) << "what plays goes on";
    EXPECT_EQ(settings.GetInteger("isMuted"), 1);
    EXPECT_EQ(settings.GetInteger("isBGMMuted"), 1);
    manager.ToggleAudioSound();
    EXPECT_THAT(Take(), ElementsAre("LakeAmbience 1.00 loop"));
    manager.ResetAudioSoundsSettings();
    EXPECT_THAT(Take(), ElementsAre("FarmMusic 1.00 loop"));
    EXPECT_EQ(settings.GetInteger("isBGMMuted"), 1);
}

TEST_F(AudioManagerTest, ASceneMayHaveMusicOfItsOwnUnderTheSameSwitch) {
    MakeManager();
    Take();
    const auto makeLake = [this] {
        return MakeFrom(R"({"name": "Lake", "SceneMusic": {"clip": "GameMusic", "volume": 0.3}})");
    };
    Ref<GameObject> lake = makeLake();
    EXPECT_THAT(Take(), ElementsAre("GameMusic 0.30 loop"));
    EXPECT_THAT(audio.Clips(), UnorderedElementsAre("LakeAmbience", "GameMusic"));
    AudioManager& manager = *AudioManager::instance();
    manager.ToggleAudioMusic();
    EXPECT_THAT(audio.Clips(), ElementsAre("LakeAmbience"));
    manager.ToggleAudioMusic();
    EXPECT_THAT(Take(), ElementsAre("GameMusic 0.30 loop"));
    GameObject::DestroyImmediately(lake);
    EXPECT_THAT(Take(), ElementsAre("FarmMusic 1.00 loop"));

    const Ref<GameObject> film = MakeFrom(R"({"name": "Film", "SceneMusic": {}})");
    EXPECT_THAT(audio.Clips(), ElementsAre("LakeAmbience"));
    GameObject::DestroyImmediately(film);
    EXPECT_THAT(Take(), ElementsAre("FarmMusic 1.00 loop"));

    manager.ToggleAudioMusic();
    lake = makeLake();
    GameObject::DestroyImmediately(lake);
    EXPECT_TRUE(Take().empty()) << "still off";
    manager.ToggleAudioMusic();
    EXPECT_THAT(Take(), ElementsAre("FarmMusic 1.00 loop"));
}

TEST_F(AudioManagerTest, MiniGamesHaveSoundsOfTheirOwn) {
    MakeFrom(R"({"name": "Lake", "FishingAudioManager": {"sounds": [
        {"name": "HookDip", "volume": 0.4}, {"name": "LakeAmbience", "isLooping": true, "playOnAwake": true}]}})");
    FishingAudioManager::instance()->Play(FishingAudioManager::HOOK_DIP_SOUND);
    EXPECT_THAT(Take(), ElementsAre("LakeAmbience 1.00 loop", "HookDip 0.40"));

    settings.SetInteger("isMuted", 1);
    MakeFrom(R"({"name": "Field", "SeedingAudioManager": {"sounds": [
        {"name": "Winner"}, {"name": "DroneSound", "playOnAwake": true}]}})");
    SeedingAudioManager::instance()->Play(SeedingAudioManager::SEEDING_WINNER_SOUND);
    EXPECT_THAT(Take(), ElementsAre("DroneSound 1.00")) << "the beginning is heard all the same";
}

TEST_F(AudioManagerTest, TapsAreHeard) {
    MakeView("core/Sounds");
    Take();
    SceneFile::Make("controls/Button", canvas);
    Frame();
    TapMiddle();
    EXPECT_THAT(Take(), ElementsAre("pop 0.35"));
}

}  // namespace
}  // namespace harvale
