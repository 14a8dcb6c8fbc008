#include "engine/world/Animator.h"

#include <filesystem>
#include <fstream>

#include "engine/scene/SceneFile.h"
#include "engine/ui/Canvas.h"
#include "engine/world/Components.h"
#include "engine/world/Timeline.h"
#include "engine/world/WorldTest.h"

namespace harvale {
namespace {

class Cook : public Component {
    HARVALE_COMPONENT(Cook)
public:
    int stirs = 0;
    void Stir(int times) { stirs += times; }
};
HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Cook, Component, (Stir), stirs)

class AnimatorTest : public WorldTest {
protected:
    AnimatorTest() { Animation::SetFolder("assets/animations"); }

    static Ref<Animator> Animate(GameObject& object, const std::string& animation) {
        const Ref<Animator> animator = object.AddComponent<Animator>();
        animator->SetAnimation(animation);
        return animator;
    }
    /// Writes an animation file into the tests' temporary folder, and returns its name.
    static std::string Write(const std::string& name, const std::string& text) {
        Animation::SetFolder(testing::TempDir());
        std::ofstream(testing::TempDir() + "/" + name + ".json") << text;
        return name;
    }
    std::string StatesOver(const Animator& animator, int frames) {
        std::string states;
        for (int i = 0; i < frames; ++i) {
            Step();
            states += animator.State() + " ";
        }
        return states;
    }
};

TEST_F(AnimatorTest, EveryFileMakesSense) {
    for (const auto& file : std::filesystem::directory_iterator("assets/animations")) {
        const std::string name = file.path().stem();
        if (name != "animals") EXPECT_NE(Animation::Load(name), nullptr) << name;
    }
}

TEST_F(AnimatorTest, TriggersStaySetUntilATransitionUsesThem) {
    GameObject& cow = Make("cow", Vec3(0));
    const Ref<GameObject> head = GameObject::Create("head", cow);
    const Ref<Animator> animator = Animate(cow, "fourLegs");
    for (const char* trigger : {"Run", "Walk_slow", "Walk_fast"}) animator->SetTrigger(trigger);
    EXPECT_EQ(StatesOver(*animator, 4), "Walk_slow Walk_fast Run Run ");

    animator->SetTrigger("Idle2");
    animator->ResetTrigger("Idle2");
    EXPECT_EQ(StatesOver(*animator, 1), "Run ");
    animator->SetTrigger("Drop");
    Step(60);
    EXPECT_EQ(animator->State(), "Idle2") << "goes on by itself at the end";

    animator->CrossFade("eat", 0.2F);
    float last = head->transform.LocalEulerAngles().x;
    for (int i = 0; i < 20; ++i) {
        Step();
        const float now = head->transform.LocalEulerAngles().x;
        EXPECT_LT(std::abs(now - last), 6) << "no jump on the way into the state";
        last = now;
    }
    EXPECT_GT(last, 30);

    cow.SetActive(false);
    animator->SetTrigger("Run");
    cow.SetActive(true);
    EXPECT_EQ(StatesOver(*animator, 2), "Idle1 Idle1 ") << "what a hidden object was told does not count";
}

TEST_F(AnimatorTest, NumbersMixClipsAndTruthsLeadOn) {
    GameObject& person = Make("girl", Vec3(0));
    const Ref<GameObject> arm = GameObject::Create("arm", person);
    const Ref<Animator> animator = Animate(person, Write("mix", R"({
        "clips": {"low": {"tracks": [{"parts": ["arm"], "turnX": [[0, 10]], "moveY": [[0, 1]]}]},
                  "high": {"tracks": [{"parts": ["arm"], "turnX": [[0, 30]]}]}},
        "states": {"Mix": {"number": "Blend", "blend": [{"at": 0, "clip": "low"}, {"at": 1, "clip": "high"}]}, "Rest": {}},
        "transitions": [{"from": "Mix", "to": "Rest", "is": "Typing", "fade": 0}, {"from": "Rest", "to": "Mix", "isNot": "Typing", "fade": 0}]})"));
    animator->SetNumber("Blend", 0.25F);
    Step();
    EXPECT_NEAR(arm->transform.LocalEulerAngles().x, 15, 1e-3);
    EXPECT_NEAR(arm->transform.LocalPosition().y, 0.75F, 1e-5F);
    animator->SetBool("Typing", true);
    arm->transform.SetLocalPosition({5, 0, 0});
    Step();
    EXPECT_EQ(arm->transform.LocalEulerAngles().x, 0);
    EXPECT_EQ(arm->transform.LocalPosition(), Vec3(5, 0, 0)) << "whoever moves a part gives it a new resting place";
    animator->Reset();
    Step();
    EXPECT_EQ(animator->State(), "Mix");
    EXPECT_NEAR(arm->transform.LocalEulerAngles().x, 10, 1e-3);
}

TEST_F(AnimatorTest, AModelThatAnAnimationShowsForTheFirstTimeMovesFromThenOn) {
    RegisterWorldComponents();
    const std::string animation = Write("appear", R"({
        "clips": {"all": {"tracks": [{"parts": ["Cow"], "shown": [[0, 0], [0.02, 0], [0.04, 1], [1, 1]]},
                                     {"parts": ["head"], "turnX": [[0, 30]]}]}}, "states": {"All": {"clip": "all"}}})");
    const Ref<GameObject> yard = SceneFile::Parse(*JsonValue::Parse(R"({"name": "Yard", "children": [
        {"name": "Cow", "active": false, "ModelView": {"model": "cow", "hasParts": true}}]})"));
    yard->Release();
    Animate(*yard, animation);
    Step(5);
    ASSERT_TRUE(yard->Find("Cow")->IsActive());
    EXPECT_NEAR(yard->FindDescendant("head")->transform.LocalEulerAngles().x, 30, 0.01F);
}

TEST_F(AnimatorTest, MarkedMomentsCallOperations) {
    GameObject& kitchen = Make("kitchen", Vec3(0));
    const Ref<Cook> cook = kitchen.AddComponent<Cook>();
    const Ref<Timeline> timeline = kitchen.AddComponent<Timeline>();
    const std::string clip =
        R"("clips": {"a": {"seconds": 0.1, "loops": LOOPS, "calls": [{"at": 0, "call": "Stir", "argument": 1},
        {"at": 0.06, "call": "Stir", "argument": 10}]}}, "states": {"A": {"clip": "a"}}})";
    timeline->PlayAsset(Write("once", "{" + std::string(clip).replace(clip.find("LOOPS"), 5, "false")));
    EXPECT_TRUE(timeline->IsPlaying());
    Step(20);
    EXPECT_EQ(cook->stirs, 11);
    EXPECT_FALSE(timeline->IsPlaying());

    timeline->PlayAsset(Write("again", "{" + std::string(clip).replace(clip.find("LOOPS"), 5, "true")));
    Step(5, 0.05);
    EXPECT_EQ(cook->stirs, 11 + 3 * 1 + 2 * 10);
    EXPECT_TRUE(timeline->IsPlaying());
    timeline->Stop();
    Step(20);
    EXPECT_EQ(cook->stirs, 11 + 3 * 1 + 2 * 10);

    cook->stirs = 0;
    timeline->PlayAsset(Write("last", R"({"clips": {"a": {"seconds": 0.5, "loops": false,
        "calls": [{"at": 0.5, "call": "Stir", "argument": 100}]}}, "states": {"A": {"clip": "a"}, "B": {}},
        "transitions": [{"from": "A", "to": "B", "atEnd": true}]})"));
    Step(4, 0.25);
    EXPECT_EQ(cook->stirs, 100) << "the last moment counts, also when the next state follows at once";
}

TEST_F(AnimatorTest, PopupsOpenAndClose) {
    GameObject& popup = Make("popup", Vec3(0));
    popup.AddComponent<RectTransform>();
    const Ref<CanvasGroup> group = popup.AddComponent<CanvasGroup>();
    const Ref<Animator> animator = Animate(popup, "popup");
    Step();
    EXPECT_LT(popup.transform.LocalScale().x, 0.8F);
    Step(15);
    EXPECT_EQ(popup.transform.LocalScale().x, 1);
    EXPECT_EQ(group->alpha, 1);
    animator->SetTrigger("Close");
    Step(15);
    EXPECT_EQ(group->alpha, 0);
}

}  // namespace
}  // namespace harvale
