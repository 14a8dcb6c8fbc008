// The gallery and the templates that it shows. HARVALE_PICTURES=folder keeps the drawn pages there, to be looked at.

#include <cstdlib>
#include <filesystem>

#include "engine/draw/GraphicsDevice.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/ui/InterfaceKit.h"
#include "engine/ui/UiTest.h"

namespace harvale {
namespace {

class GalleryTest : public UiTest {
protected:
    void SetUp() override {
        std::string problem;
        device = GraphicsDevice::CreateHeadless(1920, 1080, &problem);
        ASSERT_TRUE(device) << problem;
        drawing = std::make_unique<InterfaceDrawing>();
    }

    Bitmap Draw(Vec2 size) {
        Screen::SetSize(size);
        device->Resize(int(size.x), int(size.y));
        Frame(2);
        drawing->Collect();
        device->BeginFrame({0, 0, 1, 1});
        drawing->Draw(*device);
        return device->ReadPixels();
    }

    static void Keep(const Bitmap& picture, const std::string& name) {
        const char* folder = std::getenv("HARVALE_PICTURES");
        if (folder) EXPECT_TRUE(picture.SavePng(fmt::format("{}/{}.png", folder, name)));
    }

    std::unique_ptr<GraphicsDevice> device;
    std::unique_ptr<InterfaceDrawing> drawing;
};

TEST_F(GalleryTest, EveryPageFillsTheScreenInEachShape) {
    const Ref<GameObject> gallery = SceneFile::Load("Gallery");
    Frame();
    for (const std::string page : {"Controls", "Pieces", "Icons", "Panel", "Popup"}) {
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

TEST_F(GalleryTest, EveryIconIsThere) {
    const Ref<GameObject> icons = SceneFile::Make("gallery/Icons", canvas);
    std::string shown;
    for (const Ref<Image>& image : icons->GetComponentsInChildren<Image>()) shown += image->icon + " ";
    for (const std::string_view name : InterfaceKit::Get().icons.Names()) {
        EXPECT_NE(shown.find(std::string(name) + " "), std::string::npos) << name;
    }
}

TEST_F(GalleryTest, EveryTemplateIsReadWithoutAComplaint) {
    for (const char* folder : {"controls", "frames", "gallery"}) {
        for (const auto& file : std::filesystem::directory_iterator(SceneFile::Folder() + "/" + folder)) {
            EXPECT_TRUE(SceneFile::Template(fmt::format("{}/{}", folder, file.path().stem().string())));
        }
    }
}

TEST_F(GalleryTest, WhatStaysAsItIsIsPaintedOnceAndWhatFadesToo) {
    const Ref<GameObject> card = SceneFile::Make("controls/Card", canvas);
    const Ref<CanvasGroup> group = card->AddComponent<CanvasGroup>();
    Draw({1920, 1080});
    Draw({1920, 1080});
    const auto painted = [&](auto change) {
        change();
        Draw({1920, 1080});
        return drawing->PaintedCount();
    };
    EXPECT_EQ(painted([] {}), 0);
    EXPECT_EQ(painted([&] { group->alpha = 0.5F; }), 0);
    EXPECT_EQ(painted([&] { card->rect()->SetAnchoredPosition({10, 0}); }), 0);
    EXPECT_EQ(painted([&] { card->FindBelow("Name")->GetComponent<Text>()->SetText("Pig"); }), 1);
    EXPECT_EQ(painted([&] { card->FindBelow("Photo")->GetComponent<Image>()->icon = "barn"; }), 1)
        << "plain fields count too";
    EXPECT_EQ(painted([&] { card->transform.SetLocalScale(2); }), 0) << "it may go on growing";
    EXPECT_GT(painted([] {}), 0) << "at rest letters are drawn at their real size";
}

}  // namespace
}  // namespace harvale
