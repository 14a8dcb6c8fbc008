#include "core/UIPanelScaller.h"

#include "core/CoreTest.h"
#include "core/ports/FarmScene.h"

namespace harvale {
namespace {

struct UIPanelScallerTest : CoreTest {
    float zoom = 90;
    bool isThirdPerson = false;
    Ref<GameObject> panel = GameObject::Create("ToolPanel");
    UIPanelScaller& scaller = MakeScaller();

    UIPanelScaller& MakeScaller() {
        farmScenePort.cameraZoom = [this] { return zoom; };
        farmScenePort.isThirdPersonView = [this] { return isThirdPerson; };
        panel->transform.SetLocalScale(2);
        return *panel->AddComponent<UIPanelScaller>();
    }
    float Size() const { return panel->transform.LocalScale().x; }
};

TEST_F(UIPanelScallerTest, FollowsTheCamera) {
    EXPECT_EQ(Size(), 1);
    zoom = 180;
    Frame();
    EXPECT_EQ(Size(), 2);
}

TEST_F(UIPanelScallerTest, PopsInToTheSameSize) {
    scaller.ScalePopup();
    EXPECT_LT(Size(), 0.2F);
    Advance(0.1);
    EXPECT_NEAR(Size(), 0.5F, 0.1F);
    Advance(0.15);
    EXPECT_EQ(Size(), 1);
}

TEST_F(UIPanelScallerTest, APopInThatIsCutShortLeavesNoTrace) {
    scaller.ScalePopup();
    Advance(0.05);
    panel->SetActive(false);
    panel->SetActive(true);
    EXPECT_EQ(Size(), 1);
    scaller.ScalePopup();
    isThirdPerson = true;
    Advance(0.1);
    EXPECT_EQ(Size(), 1);
    zoom = 180;
    Frame();
    EXPECT_EQ(Size(), 2);
}

}  // namespace
}  // namespace harvale
