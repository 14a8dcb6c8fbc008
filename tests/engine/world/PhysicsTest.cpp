#include "engine/world/Physics.h"

#include "engine/world/Body.h"
#include "engine/world/PointerOnColliders.h"
#include "engine/world/WorldTest.h"

namespace harvale {
namespace {

std::vector<std::string>* story = nullptr;

class Listener : public Component {
    HARVALE_COMPONENT(Listener)
public:
    bool switchesColliderOff = false;

protected:
    void OnPress() override { Tell("press"); }
    void OnHold() override { Tell("hold"); }
    void OnRelease() override { Tell("release"); }
    void OnTriggerEnter(Component& other) override { Tell("enters " + other.object().name()); }
    void OnCollisionEnter(Component& other) override { Tell("hits " + other.object().name()); }

private:
    void Tell(const std::string& what) {
        story->push_back(object().name() + " " + what);
        if (switchesColliderOff) GetComponent<Collider>()->SetEnabled(false);
    }
};
HARVALE_DEFINE_COMPONENT(Listener, Component, switchesColliderOff)

class PhysicsTest : public WorldTest {
protected:
    PhysicsTest() { story = &lines; }
    static std::string Hit(Vec3 from, Vec3 to, const LayerMask& layers = {}) {
        const auto hit = Physics::Linecast(from, to, layers);
        return hit ? hit->object->name() : "";
    }
    std::vector<std::string> Take() { return std::exchange(lines, {}); }
    using Lines = std::vector<std::string>;
    Lines lines;
};

TEST_F(PhysicsTest, RaysFindTheNearestColliderOfTheirLayers) {
    BoxCollider& near = MakeBox("near", {0, 0, 10}, Vec3(2), "Farm");
    BoxCollider& turned = MakeBox("turned", {0, 0, 20}, Vec3(2), "Ground");
    turned.transform().SetEulerAngles({0, 45, 0});
    const Ref<SphereCollider> ball = Make("ball", {5, 0, 0}).AddComponent<SphereCollider>();
    ball->SetSphere({1, 0, 0}, 1);
    ball->transform().SetLocalScale(2);

    const auto hit = Physics::Raycast({{0, 0.5F, 0}, {0, 0, 1}});
    ASSERT_TRUE(hit);
    EXPECT_EQ(hit->collider.Get(), &near);
    EXPECT_EQ(hit->normal, Vec3(0, 0, -1));
    EXPECT_FLOAT_EQ(hit->distance, 9);
    EXPECT_NEAR(Physics::Raycast({Vec3(0), {0, 0, 1}}, {.layers = {"Ground"}})->distance, 20 - std::sqrt(2.0F), 1e-4F);
    EXPECT_FLOAT_EQ(Physics::Raycast({Vec3(0), {1, 0, 0}})->distance, 5);

    EXPECT_EQ(Hit({0, 0, 0}, {0, 0, 8}), "") << "a line ends at its second point";
    EXPECT_EQ(Hit({0, 0, 10}, {0, 0, 30}), "turned") << "the collider that it starts in does not count";
    EXPECT_EQ(Hit({0, 0, 0}, {0, 0, 30}, LayerMask::AllBut({"Farm"})), "turned");
    near.SetEnabled(false);
    EXPECT_EQ(Hit({0, 0, 0}, {0, 0, 30}), "turned");
    turned.transform().SetPosition({0, 3, 20});
    EXPECT_EQ(Hit({0, 0, 0}, {0, 0, 30}), "");
    EXPECT_FLOAT_EQ(Physics::GroundBelow({0, 0, 20})->point.y, 4);
}

TEST_F(PhysicsTest, APressedObjectKeepsItsPress) {
    Make("camera", {0, 0, -10}).AddComponent<CameraView>();
    MakeBox("behind", {0, 0, 5}, Vec3(3)).object().AddComponent<Listener>();
    const Ref<Listener> front = MakeBox("front", Vec3(0), Vec3(1)).object().AddComponent<Listener>();
    front->switchesColliderOff = true;
    Input& input = Input::Get();

    input.MovePointer({500, 250});
    input.PressButton(0);
    Step();
    EXPECT_EQ(Take(), Lines{"front press"});
    input.MovePointer({10, 10});
    Step(2);
    EXPECT_EQ(Take(), (Lines{"front hold", "front hold"}));
    input.ReleaseButton(0);
    Step(2);
    EXPECT_EQ(Take(), Lines{"front release"});

    input.MovePointer({500, 250});
    input.PressButton(0);
    input.ReleaseButton(0);
    Step();
    EXPECT_EQ(Take(), (Lines{"behind press", "behind release"})) << "a tap within one frame";

    input.PressButton(0);
    Step();
    Take();
    input.ReleaseButton(0);
    input.MovePointer({10, 10});
    input.PressButton(0);
    Step();
    EXPECT_EQ(Take(), Lines{"behind release"}) << "lifted and pressed elsewhere between two frames";
}

TEST_F(PhysicsTest, BodiesFollowTheirFormula) {
    const Ref<Body> body = Make("stone", Vec3(0)).AddComponent<Body>();
    body->drag = 2;
    body->mass = 4;
    body->AddForce({0, 50, 0}, Body::Force::VelocityChange);
    body->AddForce({20, 0, 0});
    body->velocity = {0, 1, 0};
    Step();
    const Vec3 expected = (Vec3(20.0F / 4 * 0.02F, 51 - 9.81F * 0.02F, 0)) * (1 - 2 * 0.02F);
    EXPECT_NEAR(glm::distance(body->velocity, expected), 0, 1e-4F);
    EXPECT_NEAR(glm::distance(body->transform().Position(), expected * 0.02F), 0, 1e-5F);

    body->isKinematic = true;
    body->AddForce({0, 50, 0});
    const Vec3 place = body->transform().Position();
    Step(5);
    EXPECT_EQ(body->transform().Position(), place);
}

TEST_F(PhysicsTest, ContactsAreToldOnceAndSolidGroundHolds) {
    MakeBox("ground", {0, -1, 0}, {20, 2, 20});
    MakeBox("hole", {0, 1.5F, 0}, Vec3(1)).isTrigger = true;
    BoxCollider& seed = MakeBox("seed", {0, 3, 0}, Vec3(0.5F));
    const Ref<Listener> listener = seed.object().AddComponent<Listener>();
    seed.object().AddComponent<Body>();
    Step(100);
    EXPECT_EQ(Take(), (Lines{"seed enters hole", "seed hits ground"}));
    EXPECT_NEAR(seed.transform().Position().y, 0.25F, 1e-3F);

    seed.SetEnabled(false);
    seed.SetEnabled(true);
    Step(5);
    EXPECT_EQ(Take(), Lines{"seed hits ground"}) << "switched on again it touches anew";

    listener->switchesColliderOff = true;
    seed.transform().SetPosition({0, 3, 0});
    Step(100);
    EXPECT_EQ(Take(), Lines{"seed enters hole"});
    EXPECT_LT(seed.transform().Position().y, -1) << "without its collider it falls through";
}

}  // namespace
}  // namespace harvale
