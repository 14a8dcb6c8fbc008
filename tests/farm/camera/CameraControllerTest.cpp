// The older camera stays within its bounds, whatever the player does.

#include "farm/older/CameraController.h"

#include "farm/camera/CamMovement.h"
#include "host/TestHost.h"

#include "engine/scene/World.h"

namespace harvale {
namespace {

class CameraControllerTest : public testing::Test {
protected:
    CameraControllerTest() {
        host.GoToFarm();
        host.Advance(3s);
        host.Tap("/GameScene/Interface/Corner/OlderPanels/FreeCameraButton");
        host.Frames(2);
        camera = CameraController::instance()->object().GetComponentInChildren<CameraView>();
        pivot = camera->object().parent();
    }

    void Drag(Vec2 from, Vec2 to) {
        host.Do({{"do", "drag"}, {"from", host.Spot(from.x, from.y)}, {"to", host.Spot(to.x, to.y)}, {"seconds", 0.5}});
    }
    void Wheel(float steps) {
        Input::Get().MovePointer({600, 400});
        Input::Get().TurnWheel(steps);
        host.Frames(1);
    }
    Vec3 Place() const { return pivot->transform.Position(); }
    float Steepness() const { return glm::degrees(std::asin(-camera->transform().Forward().y)); }

    TestHost host{{.hasSession = true, .scene = "OlderFarm"}};
    Ref<CameraView> camera;
    Ref<GameObject> pivot;
};

TEST_F(CameraControllerTest, TakesThePlaceOfTheFarmsCameraUntilItIsSwitchedOff) {
    EXPECT_EQ(CameraView::Main(), camera);
    host.Tap("/GameScene/Interface/Corner/OlderPanels/FreeCameraButton");
    host.Frames(2);
    EXPECT_EQ(CameraView::Main(), CamMovement::instance()->object().GetComponentInChildren<CameraView>());
}

TEST_F(CameraControllerTest, PansAndZoomsWithinItsBounds) {
    const Vec3 start = Place();
    for (int i = 0; i < 12; ++i) Drag({0.3, 0.7}, {0.7, 0.35});
    EXPECT_GT(glm::distance(Place(), start), 5);
    const Rect land{-38, -20, 68, 50};
    EXPECT_TRUE(land.Contains({Place().x, Place().z}));
    const Vec3 end = Place();
    Drag({0.3, 0.7}, {0.7, 0.35});
    host.Advance(1s);
    EXPECT_LT(glm::distance(Place(), end), 1) << "here is the border";

    for (int i = 0; i < 20; ++i) Wheel(1);
    host.Advance(1s);
    EXPECT_NEAR(camera->fieldOfView, 10, 0.1);
    for (int i = 0; i < 20; ++i) Wheel(-1);
    host.Advance(1s);
    EXPECT_NEAR(camera->fieldOfView, 26, 0.1);
}

TEST_F(CameraControllerTest, GoesRoundThePivotWhileItsPadIsHeldAndTiltsByTwoPresses) {
    const std::string pad = "/GameScene/Interface/Corner/CameraPad";
    const float distance = glm::distance(camera->transform().Position(), Place()),
                yaw = camera->transform().EulerAngles().y;
    const Vec3 place = Place();
    host.Do({{"do", "drag"}, {"from", pad}, {"to", host.Spot(0.55, 0.5)}, {"seconds", 0.5}});
    EXPECT_GT(std::abs(camera->transform().EulerAngles().y - yaw), 20);
    EXPECT_NEAR(glm::distance(camera->transform().Position(), place), distance, 0.1);
    EXPECT_EQ(Place(), place);

    const float steepness = Steepness();
    host.Advance(2s);
    for (const bool isLow : {true, false}) {
        host.Tap(pad);
        host.Tap(pad);
        host.Advance(1s);
        EXPECT_NEAR(Steepness(), steepness - (isLow ? 36 : 0), 0.5);
    }
    for (int i = 0; i < 5; ++i) CameraController::instance()->ToggleFPSMode(true);
    host.Advance(1s);
    EXPECT_GE(Steepness(), 8);
}

TEST_F(CameraControllerTest, OnPhonesTheSecondFingerGoesRoundAndTwoZoom) {
    const auto pad = host.Read("/GameScene/Interface/Corner/CameraPad")["screen"].Items();
    const Vec2 middle(pad[0].AsNumber() + pad[2].AsNumber() / 2, 720 - pad[1].AsNumber() - pad[3].AsNumber() / 2);
    const auto moveSecond = [&](Vec2 first) {
        Input& input = Input::Get();
        input.TouchDown(1, first);
        host.Frames(1);
        input.TouchDown(2, {700, 350});
        host.Frames(1);
        for (int i = 1; i <= 10; ++i) {
            input.TouchMove(2, {700 + 20 * i, 350});
            host.Frames(1);
        }
        input.TouchUp(1);
        input.TouchUp(2);
        host.Advance(1s);
    };
    const float yaw = camera->transform().EulerAngles().y, view = camera->fieldOfView;
    moveSecond(middle);
    EXPECT_NEAR(std::abs(camera->transform().EulerAngles().y - yaw), 50, 6);
    EXPECT_NEAR(camera->fieldOfView, view, 0.1);
    const float turned = camera->transform().EulerAngles().y;
    moveSecond({500, 350});
    EXPECT_FLOAT_EQ(camera->transform().EulerAngles().y, turned);
    EXPECT_LT(camera->fieldOfView, view - 2);
}

}  // namespace
}  // namespace harvale
