// The gallery's pages on every shape of screen. HARVALE_PICTURES=folder keeps them there, to be looked at.

#include <gtest/gtest.h>

#include <cstdlib>
#include <set>

#include "app/Game.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/ui/Components.h"
#include "engine/ui/Controls.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/ui/Screen.h"
#include "engine/world/Components.h"
#include "engine/world/WorldKit.h"

namespace harvale {
namespace {

class GalleryTest : public testing::Test {
protected:
    GalleryTest() {
        RegisterUiComponents();
        RegisterWorldComponents();
        Harvale().registerComponents();
        AddUiSystems(world);
    }

    void SetUp() override {
        std::string problem;
        device = GraphicsDevice::CreateHeadless(1920, 1080, &problem);
        ASSERT_TRUE(device) << problem;
        drawing = std::make_unique<InterfaceDrawing>();
    }

    Bitmap Draw(Vec2 size) {
        Screen::SetSize(size);
        device->Resize(int(size.x), int(size.y));
        for (int i = 0; i < 10; ++i) world.Frame(1.0 / 60);
        drawing->Collect();
        device->BeginFrame({0, 0, 1, 1});
        drawing->Draw(*device);
        return device->ReadPixels();
    }

    static void Keep(const Bitmap& picture, const std::string& name) {
        const char* folder = std::getenv("HARVALE_PICTURES");
        if (folder) EXPECT_TRUE(picture.SavePng(fmt::format("{}/{}.png", folder, name)));
    }

    World world;
    std::unique_ptr<GraphicsDevice> device;
    std::unique_ptr<InterfaceDrawing> drawing;
};

TEST_F(GalleryTest, EveryPageFillsTheScreenInEachShape) {
    const Ref<GameObject> gallery = SceneFile::Load("Gallery");
    ASSERT_TRUE(gallery);
    for (const Ref<Toggle>& choice : gallery->Find("Pages")->GetComponentsInChildren<Toggle>()) {
        choice->Set(true);
        const std::string& page = choice->object().name();
        for (const Vec2 size : {Vec2(1920, 1080), Vec2(1280, 720), Vec2(2400, 1080)}) {
            const Bitmap picture = Draw(size);
            EXPECT_GT(picture.ColorAt(picture.width - 1, 0).r, 0.3F) << page << ": the ground reaches the corners";
            Keep(picture, fmt::format("{}-{}", page, size.x));
        }
    }
    Screen::SetSize({1920, 1080});
}

TEST_F(GalleryTest, EveryModelHasItsPlace) {
    const Ref<GameObject> sheet = SceneFile::Make("gallery/Models");
    std::set<std::string> shown;
    for (const Ref<Image>& image : sheet->GetComponentsInChildren<Image>(true)) shown.insert(image->address());
    for (const std::string& name : WorldKit::Models().Names()) EXPECT_TRUE(shown.contains("model:" + name)) << name;
}

}  // namespace
}  // namespace harvale
