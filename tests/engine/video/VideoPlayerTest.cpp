#include "engine/video/VideoPlayer.h"

#include <gmock/gmock.h>
#include <httplib.h>

#include <random>
#include <thread>

#include "TestFilm.h"
#include "engine/audio/AudioDevice.h"
#include "engine/base/Clock.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/host/Services.h"
#include "engine/net/HttpClient.h"
#include "engine/storage/Files.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/ui/UiTest.h"
#include "host/ExpectedFault.h"

namespace harvale {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;

/// Lets the test read the sound that would be played.
class Loudspeaker final : public AudioDevice {
public:
    Loudspeaker() : AudioDevice("") {}
    Voice StartStream(const std::string&, Stream started) override {
        stream = std::move(started);
        return 1;
    }
    void Stop(Voice) override { stream = {}; }
    bool IsPlaying(Voice) const override { return bool(stream); }

    /// Returns the loudest sample of the next 1/60 s.
    float Loudness() {
        std::vector<float> stereo(2 * 735);
        if (stream) stream(stereo.data(), 735);
        return *std::max_element(stereo.begin(), stereo.end());
    }

private:
    Voice StartFile(const std::string&, const std::string&, float, bool) override { return 0; }
    Stream stream;
};

class VideoPlayerTest : public UiTest {
protected:
    VideoPlayerTest() {
        services.http = &http;
        services.audio = &loudspeaker;
        services = Services::Replace(services);
        world.AddSystem(Moment::Replies, [this] { http.Poll(); });
        const Ref<GameObject> screen = GameObject::Create("Screen", canvas);
        screen->AddComponent<RectTransform>()->SetSizeDelta({1920, 1080});
        player = screen->AddComponent<VideoPlayer>();
        player->onEnd.Add([this](VideoPlayer&) { ++endCount; });
    }
    ~VideoPlayerTest() override {
        player->Stop();
        Clock::Get().SetTimeScale(1);
        Services::Replace(services);
        std::remove(file.c_str());
    }

    /// Plays a film to its end, and returns the game seconds that it took.
    double Play(const std::string& address) {
        endCount = 0;
        player->SetAddress(address);
        player->Play();
        EXPECT_EQ(endCount, 0) << "nobody expects it within the call";
        int frames = 0;
        for (; endCount == 0 && frames < 60 * 60; ++frames) Frame();
        EXPECT_FALSE(player->IsPlaying());
        return frames / 60.0;
    }

    const std::string file = testing::TempDir() + fmt::format("film{}.mp4", getpid());
    HttpClient http;
    Loudspeaker loudspeaker;
    Services services;
    CapturedLog log;
    Ref<VideoPlayer> player;
    int endCount = 0;
};

TEST_F(VideoPlayerTest, ShowsItsPicturesInStepWithTheGamesClock) {
    const auto device = GraphicsDevice::CreateHeadless(192, 108);
    Screen::SetSize({192, 108});
    InterfaceDrawing drawing;
    const auto brightness = [&](int x, int y = 80) {
        device->BeginFrame(Color::FromHex(0x0000FF));
        drawing.Collect();
        drawing.Draw(*device);
        const Color color = device->ReadPixels().ColorAt(x, y);
        return color.r == color.g && color.g == color.b ? int(color.r * 255 + 0.5F) : -1;
    };
    // The film has an odd width, and is narrower than the element.
    MakeFilm(file, 101, 102, {50, 50, 50, 50, 50, 200, 200, 200, 200, 200});
    player->SetAddress(file);
    player->Play();
    while (brightness(96) < 0 && endCount == 0) Frame();
    Frame(15);
    EXPECT_NEAR(brightness(96), 50, 3);
    EXPECT_NEAR(brightness(45), 50, 3);
    EXPECT_NEAR(brightness(146), 50, 3);
    EXPECT_NEAR(brightness(96, 20), 0, 3);
    EXPECT_EQ(brightness(30), -1) << "it keeps its shape";
    Clock::Get().SetTimeScale(0);
    Frame(100);
    EXPECT_NEAR(brightness(96), 50, 3);
    Clock::Get().SetTimeScale(1);
    Frame(30);
    EXPECT_NEAR(brightness(96), 200, 3);
    EXPECT_EQ(endCount, 0);
    Frame(30);
    EXPECT_EQ(endCount, 1);
    EXPECT_NEAR(brightness(96), 200, 3) << "the last picture stays";
    player->Stop();
    EXPECT_EQ(brightness(96), -1);
    EXPECT_THAT(log.lines, IsEmpty());
}

TEST_F(VideoPlayerTest, SoundsInStepWithItsPictures) {
    MakeFilm(file, 64, 48, {0, 0, 0, 0, 0, 200, 200, 200, 200, 200});
    const auto isHeard = [this] {
        std::this_thread::sleep_for(std::chrono::milliseconds(16));  // audio plays in real time
        Frame();
        return std::abs(loudspeaker.Loudness() - 0.25F) < 0.05F;
    };
    player->SetAddress(file);
    player->volume = 0.5F;
    player->Play();
    while (!isHeard()) ASSERT_EQ(endCount, 0);
    int heardCount = 1;
    while (endCount == 0) heardCount += isHeard();
    EXPECT_NEAR(heardCount, 30, 6) << "half a second, without gaps";
    EXPECT_FALSE(loudspeaker.IsPlaying(1));

    player->Play();
    while (!isHeard()) ASSERT_EQ(endCount, 1);
    Clock::Get().SetTimeScale(0);
    for (int i = 0; i < 15; ++i) isHeard();
    EXPECT_EQ(loudspeaker.Loudness(), 0) << "the game is paused";
}

TEST_F(VideoPlayerTest, PlaysFromTheWebAndAgain) {
    MakeFilm(file, 64, 48, std::vector<uint8_t>(20, 100));
    httplib::Server server;
    server.set_keep_alive_max_count(1);  // open connections would delay `stop` by seconds
    server.Get("/intro.mp4", [this](const httplib::Request&, httplib::Response& response) {
        response.set_content(*ReadFile(file), "video/mp4");
    });
    const std::string origin = fmt::format("http://127.0.0.1:{}/", server.bind_to_any_port("127.0.0.1"));
    std::jthread serving([&] { server.listen_after_bind(); });
    while (!server.is_running()) std::this_thread::yield();

    EXPECT_NEAR(Play(origin + "intro.mp4"), 2.5, 0.7);
    EXPECT_NEAR(Play(origin + "intro.mp4"), 2.5, 0.7);
    EXPECT_THAT(log.lines, IsEmpty());

    player->Play();
    player->object().SetActive(false);
    EXPECT_FALSE(player->IsPlaying()) << "a hidden player stops";
    Frame(10);
    player->object().SetActive(true);
    Frame(10);
    EXPECT_EQ(endCount, 1);

    Play(origin + "none.mp4");
    ASSERT_EQ(log.lines.size(), 1);
    EXPECT_THAT(log.lines[0], HasSubstr("404"));
    server.stop();
    serving.join();
    Play(origin + "intro.mp4");
    EXPECT_EQ(log.lines.size(), 2) << "the server is gone";
}

TEST_F(VideoPlayerTest, ADamagedFilmEnds) {
    Play("no such file.mp4");
    Play("CMakeLists.txt");
    EXPECT_EQ(log.lines.size(), 2);
    MakeFilm(file, 64, 48, {0, 255, 0, 255, 0, 255, 0, 255, 0, 255});
    const std::string whole = *ReadFile(file);
    std::mt19937 chance(1);
    for (int round = 0; round < 100; ++round) {
        std::string damaged = whole.substr(0, round % 4 ? whole.size() : chance() % whole.size());
        for (int i = 0; i < 5 && !damaged.empty(); ++i) damaged[chance() % damaged.size()] = char(chance());
        ASSERT_TRUE(WriteFile(file, damaged));
        EXPECT_LE(Play(file), 5) << "round " << round;
    }
}

}  // namespace
}  // namespace harvale
