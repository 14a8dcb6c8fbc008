// Draws all pages of the gallery, which shows the game's controls, icons and models. HARVALE_PICTURES=folder saves the
// drawn pages there.

#include <cstdlib>
#include <set>

#include "core/widgets/WidgetTest.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/ui/InterfaceKit.h"
#include "engine/ui/Toggle.h"
#include "engine/world/WorldDrawing.h"
#include "engine/world/WorldKit.h"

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
        scenery.Draw();
        drawing.Draw(*device);
        return device->ReadPixels();
    }

    static void Keep(const Bitmap& picture, const std::string& name) {
        const char* folder = std::getenv("HARVALE_PICTURES");
        if (folder) EXPECT_TRUE(picture.SavePng(fmt::format("{}/{}.png", folder, name)));
    }

    std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(1920, 1080);
    WorldDrawing scenery{*device};
    InterfaceDrawing drawing;
};

TEST_F(GalleryTest, EveryPageFillsTheScreenInEachShape) {
    const Ref<GameObject> gallery = SceneFile::Load("Gallery");
    Frame();
    for (const Ref<Toggle>& choice : gallery->Find("Interface/Pages")->GetComponentsInChildren<Toggle>()) {
        Tap(choice->object());
        const std::string page = choice->object().name();
        const Ref<GameObject> shown = gallery->FindDescendant(page.substr(0, page.size() - 4));
        ASSERT_TRUE(shown && shown->IsActive()) << page;
        for (const Vec2 size : {Vec2(1920, 1080), Vec2(1280, 720), Vec2(2400, 1080)}) {
            const Bitmap picture = Draw(size);
            const Color corner = picture.ColorAt(picture.width - 1, 0);
            EXPECT_GT(corner.r, 0.25F) << page << ": the ground reaches into the corners";
            Keep(picture, fmt::format("{}-{}", page, size.x));
        }
        Screen::SetSize({1920, 1080});
        Frame();
    }
}

TEST_F(GalleryTest, NoIconAndNoModelIsLeftOut) {
    const Ref<GameObject> gallery = SceneFile::Load("Gallery");
    std::set<std::string> icons, models;
    for (const auto& image : gallery->FindDescendant("Icons")->GetComponentsInChildren<Image>(true))
        icons.insert(image->icon);
    for (const auto& image : gallery->FindDescendant("Models")->GetComponentsInChildren<Image>(true)) {
        models.insert(image->address());
    }
    for (const std::string_view name : InterfaceKit::Get().icons.Names())
        EXPECT_TRUE(icons.contains(std::string(name))) << name;
    for (const std::string& name : WorldKit::Models().Names()) EXPECT_TRUE(models.contains("model:" + name)) << name;
}

}  // namespace
}  // namespace harvale
