#pragma once
/// The player's farm, with functions that press on its objects for an exact time.

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/world/CameraView.h"
#include "engine/world/Collider.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/MoveRotateInventory.h"
#include "farm/scene/FarmSetup.h"
#include "farm/scene/GameManager.h"
#include "host/TestHost.h"

namespace harvale {

class PlacingTest : public testing::Test {
protected:
    explicit PlacingTest(const std::string& scene = "GameScene") : host({.hasSession = true, .scene = scene}) {
        host.GoToFarm();
        host.Advance(5s);
        host.server.ForgetRequests();
    }

    static Ref<DragRotHandler> Placed(const std::string& assetId) {
        for (const Ref<DragRotHandler>& object : World::Get().FindAll<DragRotHandler>()) {
            if (object->Info().id == assetId) return object;
        }
        return {};
    }
    /// Moves the camera to the object, so that nothing covers it.
    void LookAt(const Ref<DragRotHandler>& object) {
        GameManager::instance()->FocusCameraPos(object->transform().Position(), true);
        host.Advance(2s);
    }
    static Vec2 PixelsOf(Vec3 place) { return Vec2(CameraView::Main()->WorldToScreen(place)); }
    static Vec2 PixelsOf(const Ref<DragRotHandler>& object) {
        return PixelsOf(object->GetComponent<Collider>()->WorldBounds().Center());
    }

    /// Runs one frame of this length, which handles the input given before it.
    static void Frame(double seconds = 1.0 / 60) {
        World::Get().Frame(seconds);
        Input::Get().EndFrame();
    }
    static void Press(Vec2 pixels) {
        Input::Get().MovePointer(pixels);
        Input::Get().PressButton(0);
        Frame();
    }
    static void Release(double secondsAfterwards = 1.0 / 60) {
        Input::Get().ReleaseButton(0);
        Frame(secondsAfterwards);
    }
    /// Picks the object up, moves it by `way` and drops it.
    void DragBy(const Ref<DragRotHandler>& object, Vec3 way) {
        LookAt(object);
        Press(PixelsOf(object));
        Frame(0.41);
        Input::Get().MovePointer(PixelsOf(object->transform().Position() + way));
        Frame();
        Release();
    }
    void Tap(const Ref<DragRotHandler>& object) {
        LookAt(object);
        Press(PixelsOf(object));
        Release(0.1);
    }

    int CountRequests(const std::string& verb, const std::string& path) const {
        return host.server.CountRequests(verb + " *" + path);
    }

    TestHost host;
};

}  // namespace harvale
