#include "engine/world/ParticleSystem.h"

#include "engine/world/WorldTest.h"

namespace harvale {
namespace {

class Hook : public Component {
    HARVALE_COMPONENT(Hook)
public:
    std::vector<std::string> touches;

protected:
    void OnParticleCollision(GameObject& particles) override { touches.push_back(particles.name()); }
};
HARVALE_DEFINE_COMPONENT(Hook, Component, touches)

class ParticleSystemTest : public WorldTest {
protected:
    static ParticleSystem& MakeBubbles(Vec3 position, Ref<GameObject> parent = {}) {
        const Ref<GameObject> object = GameObject::Create("BubbleParticle_2p", parent);
        object->transform.SetPosition(position);
        const Ref<ParticleSystem> bubbles = object->AddComponent<ParticleSystem>();
        bubbles->Stop();
        bubbles->rate = 0;
        bubbles->burst = 5;
        bubbles->spread = 0;
        return *bubbles;
    }
};

TEST_F(ParticleSystemTest, LivesAsLongAsAnythingFlies) {
    ParticleSystem& outer = MakeBubbles(Vec3(0));
    ParticleSystem& inner = MakeBubbles(Vec3(0), outer.object());
    inner.rate = 100;
    inner.duration = 0.5F;
    outer.Play();
    EXPECT_TRUE(inner.IsPlaying()) << "those below play too";
    Step(40);
    EXPECT_FALSE(inner.IsPlaying());
    EXPECT_TRUE(inner.IsAlive());
    outer.Stop();
    EXPECT_TRUE(outer.IsAlive());
    Step(60);
    EXPECT_FALSE(outer.IsAlive());
    EXPECT_FALSE(inner.IsAlive());
    outer.Play();
    outer.object().SetActive(false);
    EXPECT_FALSE(outer.IsAlive()) << "hidden, it is over at once";
}

TEST_F(ParticleSystemTest, ParticlesEndOnTouchAndTellOnceAStep) {
    const Ref<Hook> hook = MakeBox("hook", {0, 2, 0}, Vec3(1)).object().AddComponent<Hook>();
    ParticleSystem& bubbles = MakeBubbles(Vec3(0));
    bubbles.endsOnTouch = true;
    bubbles.speed = 4;
    bubbles.seconds = 10;
    bubbles.Play();
    bubbles.Stop();
    Step(50);
    EXPECT_EQ(hook->touches, std::vector<std::string>{"BubbleParticle_2p"}) << "five at once are one touch";
    EXPECT_FALSE(bubbles.IsAlive());
}

}  // namespace
}  // namespace harvale
