// What scene files can contain, and which objects they make.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Clock.h"
#include "engine/scene/BoundCall.h"
#include "engine/scene/Curve.h"
#include "engine/scene/RectTransform.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/Singletons.h"

namespace harvale {
namespace {

class Lamp : public Component {
    HARVALE_COMPONENT(Lamp)
public:
    float brightness = 1;
    int switched = 0;
    void Switch(int times) { switched += times; }
};
HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(Lamp, Component, (Switch), brightness)

class Desk : public Component {
    HARVALE_COMPONENT(Desk)
public:
    Ref<Lamp> bigLamp, otherLamp;
    Needed<GameObject> drawer;
    std::vector<Ref<Lamp>> lamps;
    std::vector<BoundCall> calls;
    Curve curve;
};
HARVALE_DEFINE_COMPONENT(Desk, Component, bigLamp, otherLamp, drawer, lamps, calls, curve)

class Clerk : public Singleton<Clerk> {
    HARVALE_COMPONENT(Clerk)
};
HARVALE_DEFINE_COMPONENT(Clerk, Component)

class Visitor : public SingletonDestroy<Visitor> {
    HARVALE_COMPONENT(Visitor)
};
HARVALE_DEFINE_COMPONENT(Visitor, Component)

class SceneFileTest : public testing::Test {
protected:
    SceneFileTest() {
        RegisterComponents<RectTransform, Lamp, Desk, Clerk, Visitor>();
        std::filesystem::create_directories(folder);
        SceneFile::SetFolder(folder.string());
        SceneFile::TakeProblems();
    }
    ~SceneFileTest() override { std::filesystem::remove_all(folder); }

    void Write(const std::string& name, const std::string& text) { std::ofstream(folder / (name + ".json")) << text; }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("harvale-scenes-" + std::to_string(getpid()));
    World world;
};

TEST_F(SceneFileTest, FillsFieldsByNameAndByPathAndFindsThoseLeftOut) {
    Write("Office", R"({"name": "Office", "children": [
        {"name": "Table", "Desk": {"otherLamp": "/Small", "lamps": ["BigLamp", "Small"],
                                   "calls": [{"target": "Small", "call": "Switch", "argument": 3}],
                                   "curve": [[0, 0], [0.75, 1.03], [1, 1]]},
         "children": [{"name": "BigLamp", "Lamp": {"brightness": 2.5}}, {"name": "Drawer"}]},
        {"name": "Small", "Lamp": {}}]})");
    const Ref<GameObject> office = SceneFile::Load("Office");
    const Ref<Desk> desk = office->GetComponentInChildren<Desk>();
    ASSERT_TRUE(desk->bigLamp);
    EXPECT_EQ(desk->bigLamp->brightness, 2.5F);
    EXPECT_TRUE(desk->drawer);
    ASSERT_EQ(desk->lamps.size(), 2U);
    InvokeAll(desk->calls);
    EXPECT_EQ(desk->lamps[1]->switched, 3);
    EXPECT_EQ(desk->curve.At(1), 1);
    EXPECT_EQ(SceneFile::TakeProblems(), std::vector<std::string>{"Office: Table: Desk finds no \"/Small\""});
}

TEST_F(SceneFileTest, TheNearestObjectOfANameCountsAndMayHoldTheComponentInside) {
    Write("Office", R"({"name": "Office", "Desk": {"otherLamp": "Shelf/Spare"}, "children": [
        {"name": "Cabinet", "children": [{"name": "Drawer"}, {"name": "BigLamp", "Lamp": {"brightness": 1}},
                                         {"name": "Shelf", "children": [{"name": "Spare", "Lamp": {}}]}]},
        {"name": "Drawer"},
        {"name": "BigLamp", "children": [{"name": "Bulb", "Lamp": {"brightness": 2}}]},
        {"name": "Shelf", "children": [{"name": "Spare", "children": [{"name": "Bulb", "Lamp": {"brightness": 3}}]}]}]})");
    const Ref<GameObject> office = SceneFile::Load("Office");
    const Ref<Desk> desk = office->GetComponent<Desk>();
    EXPECT_TRUE(desk->drawer == office->Find("Drawer"));
    EXPECT_EQ(desk->bigLamp->brightness, 2);
    EXPECT_EQ(desk->otherLamp->brightness, 3);
    EXPECT_TRUE(SceneFile::TakeProblems().empty());
}

TEST_F(SceneFileTest, AFileBuildsOnAnotherAndPutsItsChildrenIntoTheSlot) {
    Write("Frame", R"({"name": "Frame", "rect": {"size": [800, 600]}, "children": [
        {"name": "Lamp", "Lamp": {}}, {"name": "Content", "slot": true, "rect": {"anchor": "fill", "inset": [10, 20, 30, 40]}}]})");
    Write(
        "Shop",
        R"({"use": "Frame", "name": "Shop", "children": [{"name": "Card"}], "in": {"Lamp": {"Lamp": {"brightness": 9}}}})");
    const Ref<GameObject> shop = SceneFile::Make("Shop");
    EXPECT_EQ(shop->name(), "Shop");
    ASSERT_TRUE(shop->Find("Content/Card"));
    EXPECT_EQ(shop->Find("Lamp")->GetComponent<Lamp>()->brightness, 9);
    EXPECT_EQ(shop->Find("Content")->rect()->Size(), Vec2(760, 540));
    EXPECT_EQ(SceneFile::Make("Frame")->Find("Lamp")->GetComponent<Lamp>()->brightness, 1)
        << "the frame itself is unchanged";
    EXPECT_TRUE(SceneFile::TakeProblems().empty());
}

TEST_F(SceneFileTest, AStretchedElementIsAsLargeAsThatPartOfItsParent) {
    for (const auto& [anchor, size] : std::initializer_list<std::pair<const char*, Vec2>>{
             {R"("fill")", {800, 600}},
             {R"("fillTop")", {800, 100}},
             {"[0, 0, 1, 1]", {800, 600}},
             {"[0.25, 0.75, 0.5, 1]", {200, 150}},
             {"[0, 0.5, 1, 0.5]", {800, 100}},
             {"[1, 0, 2, 1]", {800, 600}},
         }) {
        const Ref<GameObject> page = SceneFile::Parse(*JsonValue::Parse(fmt::format(
            R"({{"rect": {{"size": [800, 600]}}, "children": [{{"name": "Part", "rect": {{"anchor": {}}}}}]}})",
            anchor)));
        EXPECT_EQ(page->Find("Part")->rect()->Size(), size) << anchor;
    }
}

TEST_F(SceneFileTest, AnEmptyNameTakesAwayWhatTheUsedFileRefersTo) {
    Write(
        "Lit",
        R"({"name": "Lit", "Desk": {"otherLamp": "Small", "drawer": "."}, "children": [{"name": "Small", "Lamp": {}}]})");
    Write("Dark", R"({"use": "Lit", "Desk": {"otherLamp": ""}})");
    EXPECT_TRUE(SceneFile::Make("Lit")->GetComponent<Desk>()->otherLamp);
    EXPECT_FALSE(SceneFile::Make("Dark")->GetComponent<Desk>()->otherLamp);
}

TEST_F(SceneFileTest, SaysWhatIsWrongWithAFile) {
    Write("Bad", R"({"name": "Bad", "children": [
        {"name": "A", "Chair": {}}, {"name": "B", "Lamp": {"colour": 1}}, {"name": "C", "Desk": {}},
        {"name": "D", "size": 3}, {"name": "E", "use": "Nothing"}, {"name": "F", "Lamp": {"brightness": []}}]})");
    SceneFile::Load("Bad");
    EXPECT_EQ(SceneFile::TakeProblems(),
              (std::vector<std::string>{"Bad: A: unknown component Chair", "Bad: B: Lamp has no field \"colour\"",
                                        "Bad: D: unknown member \"size\"", "Nothing: there is no such file",
                                        "Bad: E: there is no template Nothing", "Bad: F: Lamp.brightness cannot be []",
                                        "Bad: C: Desk.drawer is empty"}));
}

TEST_F(SceneFileTest, AFileThatBuildsOnItselfIsAMistakeAndNoCrash) {
    Write("Egg", R"({"use": "Hen"})");
    Write("Hen", R"({"name": "Hen", "children": [{"name": "Nest", "use": "Egg"}]})");
    EXPECT_EQ(SceneFile::Make("Hen")->ChildCount(), 0U);
    EXPECT_EQ(SceneFile::TakeProblems(),
              (std::vector<std::string>{"Egg: : there is no template Hen", "Hen: Nest: there is no template Egg"}));
}

TEST_F(SceneFileTest, OneThatOutlivesItsSceneLeavesItsNeighboursInIt) {
    Write("One", R"({"name": "One", "children": [{"name": "A", "Clerk": {}}, {"name": "B", "Lamp": {}}]})");
    const Ref<GameObject> scene = SceneFile::Load("One");
    EXPECT_EQ(Clerk::instance()->object().parent(), nullptr);
    ASSERT_EQ(scene->ChildCount(), 1U);
    EXPECT_TRUE(scene->Child(0)->IsActive());
}

TEST_F(SceneFileTest, AHeldLoadStaysAtNineTenthsAndTheOldSceneIsGoneBeforeTheNewOneIsMade) {
    Write("One", R"({"name": "One", "Clerk": {}, "children": [{"name": "Child", "Lamp": {}}]})");
    Write("Two", R"({"name": "Two", "Clerk": {}})");
    world.SetSceneNames({"One", "Two"});
    world.LoadScene(0);
    world.Frame(0.02);
    const Ref<Clerk> first = Clerk::instance();
    ASSERT_TRUE(first);
    const Ref<Visitor> visitor = Visitor::instance();
    EXPECT_EQ(visitor->object().name(), "Visitor");

    SceneLoad load = world.LoadSceneInBackground("Two");
    load.Hold();
    for (int i = 0; i < 5; ++i) world.Frame(0.02);
    EXPECT_FLOAT_EQ(load.Progress(), 0.9F);
    EXPECT_EQ(world.ActiveScene(), "One");
    load.Release();
    world.Frame(0.02);
    EXPECT_TRUE(load.IsDone());
    EXPECT_EQ(world.ActiveSceneIndex(), 1);
    EXPECT_TRUE(Clerk::instance() == first) << "the lasting kind keeps its first instance";
    world.Frame(0.02);
    EXPECT_EQ(world.FindAll<Clerk>().size(), 1U) << "and the second one went";
    EXPECT_FALSE(visitor);
    EXPECT_FALSE(Visitor::exists());
}

}  // namespace
}  // namespace harvale
