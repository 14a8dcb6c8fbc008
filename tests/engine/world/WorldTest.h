#pragma once
/// Runs a 3D world without drawing it.

#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Screen.h"
#include "engine/world/CameraView.h"
#include "engine/world/Collider.h"
#include "engine/world/Systems.h"

namespace harvale {

class WorldTest : public testing::Test {
protected:
    WorldTest() {
        Screen::SetSize({1000, 500});
        AddWorldSystems(world);
    }

    static GameObject& Make(const std::string& name, Vec3 position, const std::string& layer = "") {
        GameObject& object = *GameObject::Create(name);
        object.transform.SetPosition(position);
        object.SetLayer(layer);
        return object;
    }
    static BoxCollider& MakeBox(const std::string& name, Vec3 position, Vec3 size, const std::string& layer = "") {
        const Ref<BoxCollider> box = Make(name, position, layer).AddComponent<BoxCollider>();
        box->SetBox(Vec3(0), size);
        return *box;
    }
    void Step(int frames = 1, double seconds = 0.02) {
        for (int i = 0; i < frames; ++i) {
            world.Frame(seconds);
            Input::Get().EndFrame();
        }
    }

    World world;
};

}  // namespace harvale
