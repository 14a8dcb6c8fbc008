#include "core/ImageLoadHelper.h"

#include <atomic>
#include <mutex>

#include "core/CoreTest.h"
#include "core/QrReader.h"
#include "core/effects/DrawnTest.h"
#include "core/ports/Session.h"
#include "engine/paint/Picture.h"
#include "engine/paint/QrCode.h"
#include "engine/text/Encoding.h"
#include "localserver/web/HttpServer.h"

namespace harvale {
namespace {

std::string Png(int width, int height) {
    const std::vector<uint8_t> bytes = Bitmap(width, height).EncodePng();
    return {bytes.begin(), bytes.end()};
}

/// Serves a picture at every address except those with "lost", and records the requests.
class ImageHost {
public:
    std::string Url(const std::string& path) const {
        return fmt::format("http://127.0.0.1:{}/{}", server.port(), path);
    }
    std::vector<std::string> TakeRequests() {
        const std::lock_guard lock(mutex);
        return std::exchange(requests, {});
    }

private:
    localserver::HttpReply Answer(const localserver::HttpRequest& request) {
        const std::lock_guard lock(mutex);
        requests.push_back(request.PathAndQuery());
        const bool isLost = request.path.find("lost") != std::string::npos;
        return {isLost ? 404 : 200, isLost ? "" : picture, "image/png"};
    }

    const std::string picture = Png(400, 200);
    std::mutex mutex;
    std::vector<std::string> requests;
    localserver::HttpServer server{0, {.answer = [this](const auto& request) { return Answer(request); }}};
};

struct ImageLoadHelperTest : CoreTest {
    ImageHost host;
    Ref<Image> image = Make<Image>();

    void WaitForReplies(int count = 1) {
        for (; count > 0; --count) ASSERT_TRUE(http.WaitFor(std::chrono::seconds(10)));
        Advance(0.1);
    }
};

TEST_F(ImageLoadHelperTest, AsksOnceWhateverTheWidth) {
    const std::string hen = host.Url("hen.png");
    ImageLoadHelper::LoadImage(hen, image, 300, true);
    ImageLoadHelper::LoadImage(hen, Make<Image>(), 300);
    EXPECT_EQ(image->icon, "picture");
    EXPECT_FALSE(ImageLoadHelper::GetSprite(hen));
    WaitForReplies();
    ASSERT_TRUE(image->picture());
    EXPECT_EQ(image->icon, "");
    EXPECT_EQ(image->address(), hen);
    EXPECT_EQ(image->picture()->Size(), Vec2(200, 100)) << "larger than asked for: halved";

    ImageLoadHelper::LoadImage(hen, image);
    EXPECT_EQ(ImageLoadHelper::GetSprite(hen), image->picture());
    EXPECT_THAT(host.TakeRequests(), testing::ElementsAre("hen.png?tr=w-300"));
}

TEST_F(ImageLoadHelperTest, KeepsPicturesOnTheDisk) {
    const std::string hen = host.Url("hen.png?farm=1"), cow = host.Url("hen.png?farm=2");
    ImageLoadHelper::LoadImage(hen, image, 300);
    WaitForReplies();
    host.TakeRequests();
    GameObject::Destroy(world.FindObject("PictureStore"));  // as after a new start of the game
    Frame();
    ASSERT_FALSE(ImageLoadHelper::GetSprite(hen));
    const Ref<Image> second = Make<Image>();
    ImageLoadHelper::LoadImage(hen, second);
    Advance(0.1);
    EXPECT_TRUE(second->picture());
    ImageLoadHelper::LoadImage(cow, second);
    WaitForReplies();
    EXPECT_THAT(host.TakeRequests(), testing::ElementsAre("hen.png?farm=2"));
}

TEST_F(ImageLoadHelperTest, AsksAnewForASpoiltFile) {
    ImageLoadHelper::LoadImage(host.Url("hen.png"), image, 300);
    WaitForReplies();
    for (const auto& file : std::filesystem::directory_iterator(folder.path + "/pictures")) {
        std::filesystem::resize_file(file, 0);  // as after a power cut, before the disk had the data
    }
    GameObject::Destroy(world.FindObject("PictureStore"));
    Frame();
    const Ref<Image> second = Make<Image>();
    ImageLoadHelper::LoadImage(host.Url("hen.png"), second, 300);
    for (int i = 0; i < 1000 && !second->picture(); ++i) {
        Frame();
        http.WaitFor(std::chrono::milliseconds(10));
    }
    EXPECT_TRUE(second->picture());
}

TEST_F(ImageLoadHelperTest, ShowsABrokenPictureAndTriesAgain) {
    for (int i = 0; i < 2; ++i) {
        ImageLoadHelper::LoadImage(host.Url("lost.png"), image);
        WaitForReplies();
        EXPECT_FALSE(image->picture());
        EXPECT_EQ(image->icon, "pictureBroken");
    }
    EXPECT_EQ(host.TakeRequests().size(), 2);
    ImageLoadHelper::LoadImage("", image);
    EXPECT_EQ(image->icon, "pictureBroken");
    EXPECT_TRUE(host.TakeRequests().empty());
}

TEST_F(ImageLoadHelperTest, ImagesMayGoOrBeUsedAgainMeanwhile) {
    const Ref<Image> gone = Make<Image>();
    ImageLoadHelper::LoadImage(host.Url("lost.png"), image);
    ImageLoadHelper::LoadImage(host.Url("cow.png"), image);
    ImageLoadHelper::LoadImage(host.Url("hen.png"), gone);
    GameObject::Destroy(gone->object());
    Frame();
    Advance(0.1);
    while (!image->picture()) {
        ASSERT_TRUE(http.WaitFor(std::chrono::seconds(10)));
        Advance(0.1);
    }
    EXPECT_EQ(image->icon, "");
}

TEST_F(ImageLoadHelperTest, APictureStaysUntilTheNextOneHasCome) {
    ImageLoadHelper::LoadImage(host.Url("hen.png"), image);
    WaitForReplies();
    const auto hen = image->picture();
    ImageLoadHelper::LoadImage(host.Url("cow.png"), image);
    EXPECT_EQ(image->picture(), hen);
    ImageLoadHelper::LoadImage("model:hen", image);
    EXPECT_FALSE(image->picture()) << "the game's own come with the next drawing";
    WaitForReplies();
    EXPECT_FALSE(image->picture()) << "nobody waits for the cow any more";
    ImageLoadHelper::LoadImage(host.Url("cow.png"), image);
    EXPECT_NE(image->picture(), hen);
    EXPECT_TRUE(image->picture());
}

TEST_F(ImageLoadHelperTest, FetchesThePicturesOfAllAssetsAhead) {
    sessionPort.allAssetPictures = [this] { return std::vector{host.Url("hen.png"), host.Url("cow.png")}; };
    Make<ImageLoadHelper>();
    Advance(0.1);
    while (!ImageLoadHelper::GetSprite(host.Url("hen.png")) || !ImageLoadHelper::GetSprite(host.Url("cow.png"))) {
        ASSERT_TRUE(http.WaitFor(std::chrono::seconds(10)));
        Advance(0.1);
    }
    EXPECT_THAT(host.TakeRequests(), testing::UnorderedElementsAre("hen.png?tr=w-300", "cow.png?tr=w-300"));
}

TEST_F(ImageLoadHelperTest, DrawsCodesAndPicturesFromTexts) {
    for (const char* text : {"TQ5NMqJ", "TJRabPrwbZy45sbavfcjinPJC18kjpRTv8"}) {
        EXPECT_EQ(QrReader(DrawQrCode(text).value()).Text(), text);
    }
    ImageLoadHelper::LoadTextToQRCodeImage("TQ5NMqJ", image);
    ASSERT_TRUE(image->picture());
    const Vec2 code(29);  // a pixel for each module
    EXPECT_EQ(image->picture()->Size(), code);
    ImageLoadHelper::LoadTextToQRCodeImage(std::string(5000, 'x'), image);
    EXPECT_EQ(image->icon, "pictureBroken");
    ImageLoadHelper::LoadBase64ToImage(Base64Encode(Png(30, 20)), image);
    EXPECT_EQ(image->picture()->Size(), Vec2(30, 20));
    ImageLoadHelper::LoadBase64ToImage("no picture", image);
    EXPECT_EQ(image->icon, "pictureBroken");

    ImageLoadHelper::LoadImage(host.Url("hen.png"), image);
    ImageLoadHelper::LoadTextToQRCodeImage("TQ5NMqJ", image);
    WaitForReplies();
    EXPECT_EQ(image->picture()->Size(), code) << "it no longer waits for the hen";

    ImageLoadHelper::LoadImage("model:hen", image, 300, true);
    Advance(0.1);
    EXPECT_EQ(image->address(), "model:hen");
    EXPECT_FALSE(image->picture()) << "it finds that itself when it is drawn";
    EXPECT_EQ(image->icon, "");
}

/// Returns a picture that takes two calls of `draw`, as those of models do: the first call returns null.
std::shared_ptr<const Picture> ModelPicture(Color color) {
    const auto draw = [color, isBegun = std::make_shared<bool>()]() -> std::shared_ptr<const Texture> {
        if (!std::exchange(*isBegun, true)) return nullptr;
        const uint8_t pixel[] = {uint8_t(color.r * 255), uint8_t(color.g * 255), uint8_t(color.b * 255), 255};
        Bitmap pixels(1, 1);
        std::ranges::copy(pixel, pixels.pixels.begin());
        return std::make_shared<Texture>(pixels);
    };
    return Picture::DrawnWhenShown({1, 1}, draw);
}

using DrawnModelTest = DrawnTest;

TEST_F(DrawnModelTest, OnACardNothingIsSeenOfTheLastOne) {
    for (const bool isCard : {true, false}) {
        std::map<std::string, std::shared_ptr<const Picture>> models{{"model:cow", ModelPicture({1, 0, 0, 1})},
                                                                     {"model:hen", ModelPicture({0, 1, 0, 1})}};
        Image::SetPictureSource([&](const std::string& name) { return models[name]; });
        Image& image = MakeWith<Image>(R"({"rect": {"anchor": "fill"}, "Image": {}})");
        const auto seen = [this] { return Draw().ColorAt(960, 540); };
        ImageLoadHelper::LoadImage("model:cow", image, 0, isCard);
        for (int frame = 0; frame < 10; ++frame) seen();
        EXPECT_EQ(seen().r, 1);
        ImageLoadHelper::LoadImage("model:hen", image, 0, isCard);
        EXPECT_EQ(seen().r, isCard ? 0 : 1);
        for (int frame = 0; frame < 10; ++frame) seen();
        EXPECT_EQ(seen().g, 1);
        GameObject::Destroy(image.object());
    }
    Image::SetPictureSource({});
}

}  // namespace
}  // namespace harvale
