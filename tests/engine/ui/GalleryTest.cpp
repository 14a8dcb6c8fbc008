// The gallery shows every control, and can be drawn.

#include <cstdlib>

#include "engine/draw/GraphicsDevice.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/ui/UiTest.h"

namespace harvale {
namespace {

/// With HARVALE_PICTURES set to a folder the pictures go there, to be looked at.
void Keep(const Bitmap& picture, const std::string& name) {
    const char* folder = std::getenv("HARVALE_PICTURES");
    if (folder) EXPECT_TRUE(picture.SavePng(fmt::format("{}/{}.png", folder, name)));
}

TEST_F(UiTest, Draws) {
    std::string problem;
    const auto device = GraphicsDevice::CreateHeadless(1920, 1080, &problem);
    ASSERT_TRUE(device) << problem;
    InterfaceDrawing drawing;
    const Ref<GameObject> gallery = SceneFile::Load("Gallery");
    Frame(2);
    for (const char* page : {"Controls", "Pieces", "Icons", "Panel", "Popup"}) {
        Tap(gallery->Find(fmt::format("Pages/{}Page", page)));
        Frame(20);
        for (const Vec2 size : {Vec2(1920, 1080), Vec2(1280, 720), Vec2(2400, 1080)}) {
            Screen::SetSize(size);
            device->Resize(int(size.x), int(size.y));
            Frame(3);
            drawing.Collect();
            device->BeginFrame(Palette::Get("oat"));
            drawing.Draw(*device);
            Keep(device->ReadPixels(), fmt::format("{}-{}", page, size.x));
        }
        Screen::SetSize({1920, 1080});
        Frame();
    }
}

}  // namespace
}  // namespace harvale
