// Small effects of objects in the 3D world and in the interface.

#include "core/effects/AutoDistruct.h"
#include "core/effects/FaceCamera.h"
#include "core/effects/LightIntensityFade.h"
#include "core/effects/MeshCombiner.h"
#include "core/effects/MeshGenerator.h"
#include "core/effects/PositionObjects.h"
#include "core/effects/Rotate.h"
#include "core/effects/VFXController.h"
#include "core/widgets/WidgetTest.h"
#include "engine/base/Random.h"
#include "engine/draw/GraphicsDevice.h"
#include "engine/text/Text.h"
#include "engine/ui/Button.h"
#include "engine/world/CameraView.h"
#include "engine/world/Collider.h"
#include "engine/world/WorldDrawing.h"
#include "engine/world/WorldKit.h"

namespace harvale {
namespace {

class SceneEffectsTest : public WidgetTest {
protected:
    template <class T>
    static T& Add(const std::string& name = "Object", Ref<GameObject> parent = {}) {
        return *GameObject::Create(name, parent)->AddComponent<T>();
    }
    /// Makes objects outside the canvas.
    static Ref<GameObject> MakeInWorld(const std::string& json) {
        return GameObject::Clone(*SceneFile::Parse(*JsonValue::Parse(json)));
    }
};

TEST_F(SceneEffectsTest, ALightFadesAfterItsDelayAndKeepsItsLastStrength) {
    const Ref<GameObject> lamp = MakeInWorld(
        R"({"name": "Lamp", "SunLight": {"intensity": 2}, "LightIntensityFade": {"duration": 1, "delay": 0.5, "finalIntensity": 0}})");
    const Ref<SunLight> light = lamp->GetComponent<SunLight>();
    EXPECT_FALSE(light->isEnabled());
    Advance(0.55);
    EXPECT_TRUE(light->isEnabled());
    Advance(0.5);
    EXPECT_NEAR(light->intensity, 1, 0.1F);
    Advance(0.6);
    EXPECT_EQ(light->intensity, 0);
    lamp->GetComponent<LightIntensityFade>()->autodestruct = true;
    Frame(2);
    EXPECT_FALSE(lamp);
}

TEST_F(SceneEffectsTest, SignsLookTheWayTheCameraDoes) {
    CameraView& camera = Add<CameraView>("Camera");
    const Ref<GameObject> sign = MakeInWorld(R"({"position": [1, 2, 3], "FaceCamera": {"zDepth": 0.5}})");
    EXPECT_EQ(sign->transform.LocalPosition(), Vec3(1, 2, 0.5F));
    camera.transform().SetEulerAngles({40, 90, 0});
    Frame();
    EXPECT_NEAR(sign->transform.Forward().z, 1, 1e-4F);
    sign->GetComponent<FaceCamera>()->update = true;
    Frame();
    EXPECT_NEAR(glm::distance(sign->transform.Forward(), camera.transform().Forward()), 0, 1e-4F);
}

TEST_F(SceneEffectsTest, PicturesChangeOnceAFrameAtMost) {
    const Ref<GameObject> image = Make(
        R"({"rect": {}, "Image": {"icon": "grow"}, "SpriteAnimator": {"imageFrame": ["grow", "harvest", "feed"]}})");
    const auto shownAfter = [&](double seconds) {
        world.Frame(seconds);
        return image->GetComponent<Image>()->icon;
    };
    EXPECT_EQ(shownAfter(0.1), "grow");
    EXPECT_EQ(shownAfter(1), "harvest");
    EXPECT_EQ(shownAfter(0.01), "feed");
    EXPECT_EQ(shownAfter(0.01), "grow");
    Make(R"({"rect": {}, "Image": {}, "SpriteAnimator": {}})");
    Advance(1);
}

TEST_F(SceneEffectsTest, AModelSpinsUntilItIsDraggedAndAgainLater) {
    CameraView& camera = Add<CameraView>("Camera");
    camera.transform().SetPosition({0, 0, -10});
    const Ref<GameObject> model = MakeInWorld(R"({"BoxCollider": {}, "Rotate": {}})");
    const auto turnIn = [&](double seconds) {
        const float before = model->transform.LocalEulerAngles().z;
        Advance(seconds);
        return std::remainder(model->transform.LocalEulerAngles().z - before, 360.0F);
    };
    EXPECT_LT(turnIn(0.5), -1);
    Press({960, 540});
    Frame(2);
    for (int i = 1; i <= 5; ++i) MoveTo({960 + 10 * i, 540});
    EXPECT_EQ(turnIn(0.5), 0) << "held still it rests";
    Input::Get().MovePointer({930, 540});
    EXPECT_GT(turnIn(1.0 / 60), 1) << "to the left of where it rested";
    Release();
    EXPECT_EQ(turnIn(2.9), 0);
    EXPECT_LT(turnIn(0.5), -1);
}

TEST_F(SceneEffectsTest, ObjectsGoWhenTheirParticlesHaveEnded) {
    const auto make = [](const char* settings) {
        return MakeInWorld(fmt::format(R"({{"AutoDistruct": {}, "ParticleSystem": {{"duration": 0.2, "seconds": 0.3}},
            "children": [{{"name": "Smoke", "ParticleSystem": {{"duration": 1, "seconds": 1.5}}}}]}})",
                                       settings));
    };
    const Ref<GameObject> fire = make("{}"), well = make(R"({"OnlyDeactivate": true})");
    const Ref<GameObject> stone = MakeInWorld(R"({"AutoDistruct": {}})");
    Advance(2.1);
    EXPECT_TRUE(fire) << "there is smoke below it";
    Advance(1);
    EXPECT_FALSE(fire);
    ASSERT_TRUE(well);
    EXPECT_FALSE(well->IsActive());
    EXPECT_TRUE(stone);
    well->SetActive(true);
    Advance(2.1);
    EXPECT_TRUE(well->IsActive()) << "it plays again";
}

TEST_F(SceneEffectsTest, ATurningModelIsWrittenIntoPictures) {
    const std::string scene = R"({"children": [{"name": "Camera", "position": [0, 2, -12], "CameraView": {}},
        {"name": "Model", "ModelView": {"model": "barn"}}, {"name": "Studio", "SpriteRendererCapture":
        {"targetObject": "Model", "renderCamera": "Camera", "frameCount": 4, "savePath": "FOLDER/shots"}}]})";
    const auto device = GraphicsDevice::CreateHeadless(640, 360);
    const WorldDrawing drawing(*device);
    const Ref<GameObject> studio = MakeInWorld(ReplaceAll(scene, "FOLDER", folder.path));
    Frame(6);
    std::vector<std::vector<uint8_t>> pictures;
    for (int i = 0; i < 4; ++i) {
        const auto picture = Bitmap::Load(fmt::format("{}/shots/frame_{}.png", folder.path, i));
        ASSERT_TRUE(picture) << i;
        EXPECT_EQ(Vec2(picture->width, picture->height), Vec2(256));
        pictures.push_back(picture->pixels);
    }
    EXPECT_NE(pictures[0], pictures[1]);
    EXPECT_FALSE(std::filesystem::exists(folder.path + "/shots/frame_4.png"));
    GameObject::DestroyImmediately(studio);
}

TEST_F(SceneEffectsTest, AShakeGivesTheSizeBack) {
    VFXController& effects = Add<VFXController>();
    Transform& place = effects.transform();
    place.SetLocalScale(2);
    effects.PlayScaleShake();
    Frame(2);
    EXPECT_GT(place.LocalScale().x, 2.05F);
    effects.PlayScaleShake();
    Frame(3);
    effects.object().SetActive(false);
    EXPECT_EQ(place.LocalScale(), Vec3(2));
    effects.object().SetActive(true);
    effects.PlayScaleShake();
    Advance(0.5);
    EXPECT_EQ(place.LocalScale(), Vec3(2));
}

TEST_F(SceneEffectsTest, PresetsHangAnElementOnItsParent) {
    const Ref<GameObject> page = Make(R"({"name": "Page", "rect": {"size": [400, 300]}, "children": [
        {"name": "Clock", "rect": {"at": [5, 6]}},
        {"name": "Corner", "rect": {"at": [0, 50]}, "Image": {}, "PositionObjects": {}, "Button": {"calls": [
            {"target": ".", "call": "topRight", "argument": "Canvas/Page/Clock"},
            {"target": ".", "call": "topRight", "argument": "Canvas/Nothing"}]}}]})");
    page->Find("Corner")->GetComponent<Button>()->Press();
    const RectTransform& clock = *page->Find("Clock")->rect();
    EXPECT_EQ(clock.AnchorMin(), Vec2(1));
    EXPECT_EQ(clock.AnchorMax(), Vec2(1));
    EXPECT_EQ(clock.Pivot(), Vec2(1));
    EXPECT_EQ(clock.AnchoredPosition(), Vec2(5, 6));
}

// --- Meshes ----------------------------------------------------------------------------------------------------------

class MeshCombinerTest : public SceneEffectsTest {
protected:
    Ref<GameObject> AddPiece(Vec3 place, size_t vertices, Mesh::Shading shading = Mesh::Shading::Flat) {
        std::vector<MeshVertex> corners(vertices);
        corners[0].position = {1, 0, 0};
        MeshView& view = Add<MeshView>("Piece", root);
        view.SetMesh(std::make_shared<Mesh>(corners, std::vector<uint32_t>{0, 1, 2}, shading));
        view.transform().SetPosition(place);
        return view.object();
    }
    std::vector<size_t> Combine() {
        combiner = root->AddComponent<MeshCombiner>();
        Frame();
        std::vector<size_t> sizes;
        for (const Ref<GameObject>& combined : combiner->CombinedMeshObjects()) {
            sizes.push_back(combined->GetComponent<MeshView>()->mesh()->Vertices().size());
        }
        return sizes;
    }

    Ref<GameObject> root = GameObject::Create("Scenery");
    Ref<MeshCombiner> combiner;
};

TEST_F(MeshCombinerTest, JoinsBatchesBelowTheLimitAndLeavesLargeMeshesAlone) {
    root->transform.SetPosition({5, 0, 5});
    const Ref<GameObject> first = AddPiece({10, 0, 20}, 40000);
    for (const size_t vertices : {24999, 1, 70000, 3, 4}) AddPiece({30, 0, 30}, std::max<size_t>(vertices, 3));
    AddPiece({0, 0, 0}, 100);  // left out: the land there is in use
    EXPECT_EQ(Combine(), (std::vector<size_t>{64999, 3, 70000, 7}));
    EXPECT_FALSE(first->IsActive());
    const Ref<GameObject> combined = combiner->CombinedMeshObjects()[0];
    EXPECT_EQ(combined->parent(), root.Get());
    EXPECT_EQ(combined->GetComponent<MeshView>()->WorldBounds().max.x, 31);
    EXPECT_FALSE(combined->GetComponent<MeshView>()->castsShadow);

    Input::Get().PressKey("Space");
    Frame();
    Input::Get().ReleaseKey("Space");
    Frame(2);
    EXPECT_TRUE(combined) << "the keyboard is no concern of the scenery";
    combiner->DestroyAllCombinedMesh();
    Frame(2);
    EXPECT_FALSE(combined);
}

TEST_F(MeshCombinerTest, KeepsFlatAndSmoothMeshesApart) {
    AddPiece({1, 0, 1}, 3);
    AddPiece({1, 0, 1}, 4, Mesh::Shading::Smooth);
    EXPECT_EQ(Combine(), (std::vector<size_t>{3, 4}));
}

TEST_F(SceneEffectsTest, CopiesAreScatteredWhereThereIsGroundAndTheSharedChanceIsLeftAlone) {
    const Ref<GameObject> ground =
        MakeInWorld(R"({"position": [105, -0.5, 50], "BoxCollider": {"size": [10, 1, 20]}})");
    const Ref<GameObject> meadow =
        MakeInWorld(R"({"name": "Meadow", "MeshGenerator": {"pattern": "Pattern", "mesh": "crateApples",
        "seed": 7, "size": [100, 50], "meshNumber": 40}, "children": [{"name": "Pattern", "children": [
        {"position": [-8, 0, 0], "ModelView": {"model": "hayRoll"}}, {"position": [-4, 0, 0]}]}]})");
    Random::Shared().Seed(1);
    const int expected = Random(1).Range(0, 1000000);
    Frame();
    const std::shared_ptr<const Mesh> first = meadow->FindDescendant("Meadow copies")->GetComponent<MeshView>()->mesh();
    Frame();
    EXPECT_EQ(Random::Shared().Range(0, 1000000), expected);

    const Ref<MeshView> copies = meadow->FindDescendant("Meadow copies")->GetComponent<MeshView>();
    const std::shared_ptr<const Mesh> shown = copies->mesh();
    ASSERT_TRUE(shown);
    const size_t each = WorldKit::Models().Find("crateApples")->whole->Vertices().size();
    const size_t count = shown->Vertices().size() / each;
    EXPECT_EQ(first->Vertices().size() / each, count + 1) << "one more, on the pattern, in the first frame";
    EXPECT_NEAR(first->Box().min.x, -8, 1);
    EXPECT_GT(count, 8u);
    EXPECT_LT(count, 32u) << "half of the square has no ground";
    EXPECT_GT(shown->Box().min.x, 99);
    EXPECT_NEAR(shown->Box().min.y, 0, 0.1F);
    Frame();
    EXPECT_EQ(copies->mesh(), shown) << "the same places in every frame";
    GameObject::Destroy(ground);
    Frame(3);
    EXPECT_TRUE(copies->mesh()->IsEmpty());
}

}  // namespace
}  // namespace harvale
