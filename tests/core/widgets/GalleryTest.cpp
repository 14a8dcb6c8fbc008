// The gallery and the templates that it shows. HARVALE_PICTURES=folder keeps the drawn pages there, to be looked at.

#include <cstdlib>
#include <filesystem>

#include "core/widgets/WidgetTest.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/ui/InterfaceDrawing.h"

namespace harvale {
namespace {

class GalleryTest : public WidgetTest {
protected:
    Bitmap Draw(Vec2 size) {
        Screen::SetSize(size);
        device->Resize(int(size.x), int(size.y));
        Frame(2);
        drawing.Collect();
        device->BeginFrame({0, 0, 1, 1});
        drawing.Draw(*device);
        return device->ReadPixels();
    }

    static void Keep(const Bitmap& picture, const std::string& name) {
        const char* folder = std::getenv("HARVALE_PICTURES");
        if (folder) EXPECT_TRUE(picture.SavePng(fmt::format("{}/{}.png", folder, name)));
    }

    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(1920, 1080);
    InterfaceDrawing drawing;
};

TEST_F(GalleryTest, EveryPageFillsTheScreenInEachShape) {
    const Ref<GameObject> gallery = SceneFile::Load("Gallery");
    Frame();
    for (const std::string page : {"Controls", "Pieces", "Icons", "Panel", "Popup", "Motion", "Effects"}) {
        Tap(gallery->Find(fmt::format("Pages/{}Page", page)));
        ASSERT_TRUE(gallery->Find(page)->IsActive()) << page;
        for (const Vec2 size : {Vec2(1920, 1080), Vec2(1280, 720), Vec2(2400, 1080)}) {
            const Bitmap picture = Draw(size);
            const Color corner = picture.ColorAt(picture.width - 1, 0);
            EXPECT_GT(corner.r, 0.3F) << page << ": the ground reaches into the corners";
            Keep(picture, fmt::format("{}-{}", page, size.x));
        }
        Screen::SetSize({1920, 1080});
        Frame();
    }
}

TEST_F(GalleryTest, EveryTemplateIsReadWithoutAComplaint) {
    for (const char* folder : {"controls", "frames", "gallery"}) {
        for (const auto& file : std::filesystem::directory_iterator(SceneFile::Folder() + "/" + folder)) {
            EXPECT_TRUE(SceneFile::Template(fmt::format("{}/{}", folder, file.path().stem().string())));
        }
    }
}

}  // namespace
}  // namespace harvale
