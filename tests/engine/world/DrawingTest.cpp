// How the objects of scene files look in the 3D world.

#include "engine/base/Clock.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/scene/SceneFile.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/InterfaceDrawing.h"
#include "engine/world/Animator.h"
#include "engine/world/Atmosphere.h"
#include "engine/world/Components.h"
#include "engine/world/LineView.h"
#include "engine/world/ModelView.h"
#include "engine/world/ParticleSystem.h"
#include "engine/world/PlaneView.h"
#include "engine/world/SunLight.h"
#include "engine/world/WorldDrawing.h"
#include "engine/world/WorldTest.h"

namespace harvale {
namespace {

constexpr const char* yardFile = R"({"name": "Yard", "children": [
    {"name": "Eye", "position": [0, 7, 16], "rotation": [20, 180, 0], "CameraView": {"fieldOfView": 34}},
    {"name": "Sun", "SunLight": {}},
    {"name": "Barn", "position": [3, 0, -4], "ModelView": {"model": "barn", "hasParts": true, "standsStill": true}},
    {"name": "Cow", "position": [-3, 0, 2], "rotation": 30, "Animator": {"animation": "fourLegs"},
     "ModelView": {"model": "cow", "hasParts": true}},
    {"name": "Wheel", "position": [-6, 0, -3], "SpinPart": {"part": "wheel", "turn": [0, 0, 50]},
     "ModelView": {"model": "windWheel", "hasParts": true, "standsStill": true}},
    {"name": "Rope", "LineView": {"points": [[-6, 1, 4], [0, 0.5, 5], [3, 1, 4]], "startColor": "apple", "endColor": "corn"}},
    {"name": "Sparks", "position": [0, 0, 3], "ParticleSystem": {"burst": 20, "area": [1, 0, 1]}}
]})";

class DrawingTest : public testing::Test {
protected:
    DrawingTest() {
        RegisterWorldComponents();
        Screen::SetSize({640, 360});
        AddWorldSystems(*world);
        yard = SceneFile::Parse(*JsonValue::Parse(yardFile));
        yard->Release();
        plane = std::make_shared<Mesh>(Mesh::Plane(40, 40, Palette::Get("grass")));
        const Ref<MeshView> ground = GameObject::Create("Ground", yard)->AddComponent<MeshView>();
        ground->SetMesh(plane);
        ground->standsStill = true;
    }
    ~DrawingTest() override { world.reset(); }

    Bitmap Draw(int frames = 1) {
        for (int i = 0; i < frames; ++i) {
            world->Frame(0.1);
            device->BeginFrame({});
            drawing.Draw();
        }
        return device->ReadPixels();
    }
    /// Returns the pixel that shows a place in the world.
    static Color At(const Bitmap& picture, Vec3 place) {
        const Vec3 pixel = CameraView::Shown()->WorldToScreen(place);
        return picture.ColorAt(int(pixel.x), int(pixel.y));
    }
    static float Brightness(Color color) { return color.r + color.g + color.b; }

    const std::unique_ptr<GraphicsDevice> device = GraphicsDevice::CreateHeadless(640, 360);
    WorldDrawing drawing{*device};
    std::unique_ptr<World> world = std::make_unique<World>();
    Ref<GameObject> yard;
    std::shared_ptr<const Mesh> plane;
};

TEST_F(DrawingTest, AFileMakesAPicture) {
    EXPECT_EQ(SceneFile::TakeProblems(), std::vector<std::string>());
    const Bitmap picture = Draw(3);
    if (const char* folder = std::getenv("HARVALE_PICTURES")) picture.SavePng(fmt::format("{}/yard.png", folder));
    const Color wall = At(picture, {4.8F, 2.5F, -0.4F}), grass = At(picture, {7, 0, 4});
    EXPECT_GT(wall.r, wall.g * 1.5F);
    EXPECT_GT(grass.g, grass.r);

    const Ref<ModelView> barn = yard->Find("Barn")->GetComponent<ModelView>();
    EXPECT_LT(barn->Part("doorLeft")->transform.Position().x, barn->Part("doorRight")->transform.Position().x)
        << "it looks along +z, so its left is where x is small";
    barn->SetGrey(true);
    const Color grey = At(Draw(), {4.8F, 2.5F, -0.4F});
    EXPECT_NEAR(grey.r, grey.g, 0.12F);
    barn->SetModel("");
    const Color behind = At(Draw(), {4.8F, 2.5F, -0.4F});
    EXPECT_GT(behind.g, behind.r) << "only the meadow behind it";

    yard->Find("Sun")->GetComponent<SunLight>()->SetEnabled(false);
    EXPECT_LT(Brightness(At(Draw(), {7, 0, 4})), Brightness(grass) - 0.2F);
}

TEST_F(DrawingTest, ShadowsAreKeptUntilSomethingThatStandsStillIsMoved) {
    Draw(20);
    const int drawn = drawing.Renderer().ShadowDrawCount();
    Draw(10);
    EXPECT_EQ(drawing.Renderer().ShadowDrawCount(), drawn) << "walking cows and turning wheels are not in them";
    const Ref<GameObject> door = yard->Find("Barn")->FindDescendant("doorLeft");
    for (int i = 0; i < 10; ++i) {
        door->transform.Translate({0.1F, 0, 0});
        Draw();
    }
    EXPECT_EQ(drawing.Renderer().ShadowDrawCount(), drawn + 1) << "it leaves them when it begins to move";
    Draw(90);
    door->transform.Translate({-0.5F, 0, 0});
    Draw(90);
    EXPECT_EQ(drawing.Renderer().ShadowDrawCount(), drawn + 1) << "what moves every few seconds stays out of them";
    Draw(20);
    EXPECT_EQ(drawing.Renderer().ShadowDrawCount(), drawn + 2);
}

TEST_F(DrawingTest, AnAnimalThatBecomesAnotherOneWalksOn) {
    const Ref<GameObject> animal = yard->Find("Cow");
    animal->GetComponent<Animator>()->SetTrigger("Walk_slow");
    Draw(4);
    animal->GetComponent<ModelView>()->SetModel("horse");
    const Ref<GameObject> leg = animal->FindDescendant("legFrontLeft");
    Draw(2);
    const float before = leg->transform.LocalEulerAngles().x;
    Draw(2);
    EXPECT_NE(leg->transform.LocalEulerAngles().x, before);
}

TEST_F(DrawingTest, WhatStandsInFrontHidesAMarkInTheWorld) {
    InterfaceDrawing interface;
    drawing.Renderer().samples = 4;  // multisampling, as on graphics cards, must keep the depth
    const auto markAt = [&](Vec3 place) {
        const Ref<GameObject> mark = GameObject::Create("Mark", yard);
        mark->AddComponent<Canvas>()->mode = Canvas::Mode::World;
        mark->GetOrAddComponent<RectTransform>()->SetSizeDelta({1, 1});
        mark->AddComponent<Image>()->SetColor({0, 0, 1});
        mark->transform.SetPosition(place);
        Draw();
        interface.Collect();
        interface.Draw(*device);
        const Color seen = At(device->ReadPixels(), place);
        return seen.b > 0.9F && seen.r < 0.1F;
    };
    EXPECT_TRUE(markAt({3, 2, 0}));
    EXPECT_FALSE(markAt({3, 2, -9})) << "behind the barn";
    const Ref<GameObject> screen = GameObject::Create("Screen");
    screen->AddComponent<Canvas>();
    screen->AddComponent<Image>()->SetColor({0, 0, 1});
    EXPECT_TRUE(markAt({3, 2, -9})) << "a screen canvas is in front of everything";
}

TEST_F(DrawingTest, ASurfaceFlowsInGameTime) {
    const Ref<GameObject> belt = SceneFile::Parse(*JsonValue::Parse(R"({"name": "Belt", "position": [7, 0.1, 3],
        "PlaneView": {"size": [2, 8], "surface": "belt", "flow": [0, 0.5], "isLit": false}})"));
    belt->Release();
    // The belt's slats are 2 units long, and one passes in 5 frames. In the fifth, its dark edge is at this place.
    const Vec3 place(7, 0.1F, 2.88F);
    const Bitmap first = Draw();
    if (const char* folder = std::getenv("HARVALE_PICTURES")) first.SavePng(fmt::format("{}/belt.png", folder));
    EXPECT_NEAR(At(first, place).r, 0.56F, 0.03F);
    EXPECT_LT(At(Draw(4), place).r, 0.45F);
    EXPECT_NEAR(At(Draw(1), place).r, 0.56F, 0.03F);
    Clock::Get().SetTimeScale(0);
    EXPECT_NEAR(At(Draw(4), place).r, 0.56F, 0.03F) << "a paused game stops it";
    Clock::Get().SetTimeScale(1);
}

TEST_F(DrawingTest, ParticlesShowWhatTheFileSays) {
    const Ref<GameObject> point = SceneFile::Parse(*JsonValue::Parse(R"({"name": "Point", "position": [-3, 4, 6],
        "ParticleSystem": {"rate": 0, "burst": 1, "speed": 0, "seconds": 9, "startSize": 4, "endSize": 4,
                           "endColor": "paper", "face": {"box": "badge", "text": "1"}}})"));
    point->Release();
    const Bitmap picture = Draw();
    if (const char* folder = std::getenv("HARVALE_PICTURES")) picture.SavePng(fmt::format("{}/point.png", folder));
    const Color ground = At(picture, {-4, 4, 6}), letter = At(picture, {-3, 4, 6});
    EXPECT_GT(ground.r, ground.g * 2) << "a red badge";
    EXPECT_GT(letter.g, 0.9F) << "with a light letter";
}

TEST_F(DrawingTest, ASceneSaysHowFarOneSees) {
    const Vec3 place(7, 0, 4);
    const Color near = At(Draw(), place), haze = WorldLight().haze;
    const Ref<Atmosphere> air = yard->AddComponent<Atmosphere>();
    air->hazeStart = 2;
    air->hazeEnd = 4;
    const Color far = At(Draw(), place);
    EXPECT_NEAR(far.g, haze.g, 0.01F);
    EXPECT_NEAR(far.b, haze.b, 0.01F);
    air->SetEnabled(false);
    EXPECT_NEAR(At(Draw(), place).b, near.b, 0.01F);
}

TEST_F(DrawingTest, ALineTakesNewPointsWithoutNewMemory) {
    const Ref<LineView> rope = yard->Find("Rope")->GetComponent<LineView>();
    std::vector<Vec3> points(200, Vec3(1));
    rope->SetPoints(points);
    const Vec3* memory = rope->Points().data();
    for (size_t count : {150, 3, 200}) {
        rope->SetPoints(std::span(points).first(count));
        EXPECT_EQ(rope->Points().size(), count);
        EXPECT_EQ(rope->Points().data(), memory);
    }
}

TEST_F(DrawingTest, TheCopyOfAShownModelHasPartsAndLooksOfItsOwn) {
    const Ref<GameObject> cow = yard->Find("Cow");
    cow->GetComponent<ModelView>()->SetGrey(true);
    const Ref<GameObject> copy = GameObject::Clone(*cow, yard);
    EXPECT_EQ(copy->ChildCount(), cow->ChildCount());
    const auto isGrey = [](const Ref<GameObject>& object) {
        return object->FindDescendant("legFrontLeft")->GetComponent<MeshView>()->material().grey == 1;
    };
    EXPECT_TRUE(isGrey(copy));
    copy->GetComponent<ModelView>()->SetGrey(false);
    EXPECT_FALSE(isGrey(copy));
    EXPECT_TRUE(isGrey(cow));
    copy->GetComponent<ModelView>()->SetModel("");
    Draw();
    EXPECT_EQ(copy->ChildCount(), 0U);
    EXPECT_TRUE(cow->FindDescendant("legFrontLeft"));
}

}  // namespace
}  // namespace harvale
