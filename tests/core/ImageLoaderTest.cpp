#include "core/ImageLoader.h"

#include "core/CoreTest.h"
#include "engine/paint/Picture.h"
#include "localserver/web/HttpServer.h"

namespace harvale {
namespace {

TEST_F(CoreTest, ImageLoaderAsksOnlyOnceForEachFile) {
    const std::vector<uint8_t> png = Bitmap(4, 2).EncodePng();
    const std::string picture(png.begin(), png.end());
    std::atomic<int> asked = 0;
    localserver::HttpServer host{
        0, {.answer = [&](const localserver::HttpRequest& request) {
            ++asked;
            return localserver::HttpReply{200, request.path == "hen" ? picture : "no picture", "image/png"};
        }}};
    const auto load = [&](const std::string& name, const std::string& path) {
        const Ref<ImageLoader> loader = Make<ImageLoader>();
        const Ref<Image> image = Make<Image>();
        const int before = asked;
        loader->LoadImageAsync(name, fmt::format("http://127.0.0.1:{}/{}", host.port(), path), image);
        Advance(0.1);
        if (asked > before || !image->picture()) http.WaitFor(std::chrono::milliseconds(500));
        Advance(0.1);
        GameObject::DestroyImmediately(loader->object());  // as at the end of the game: only the file stays
        return image->picture() ? image->picture()->Size() : Vec2(0);
    };
    EXPECT_EQ(load("hen", "hen"), Vec2(4, 2));
    EXPECT_EQ(load("hen", "hen"), Vec2(4, 2));
    EXPECT_EQ(asked, 1);

    EXPECT_EQ(load("cow", "cow"), Vec2(0));
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/cow.png")) << "it is asked for again next time";
    const int before = asked;
    for (const char* outside : {"../hen", "/tmp/hen", ""}) EXPECT_EQ(load(outside, "hen"), Vec2(0)) << outside;
    EXPECT_EQ(asked, before);
}

}  // namespace
}  // namespace harvale
