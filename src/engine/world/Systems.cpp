#include "engine/world/Systems.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Screen.h"
#include "engine/world/Animator.h"
#include "engine/world/CameraView.h"
#include "engine/world/PhysicsWorld.h"
#include "engine/world/PointerOnColliders.h"

namespace harvale {

void AddWorldSystems(World& world) {
    world.AddSystem(Moment::Input, PointerOnColliders::Update);
    world.AddSystem(Moment::Physics, [] {
        PhysicsWorld::Get().Step();
        Input::Get().EndStep();
    });
    world.AddSystem(Moment::Animators, Animator::UpdateAll);
    world.AddSystem(Moment::Layout, [] {
        if (const Ref<CameraView> camera = CameraView::Shown()) Screen::SetWorldToClip(camera->WorldToClip());
    });
}

}  // namespace harvale
