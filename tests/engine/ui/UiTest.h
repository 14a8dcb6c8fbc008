#pragma once
/// Runs a world with the interface toolkit, and taps, drags and types in it.

#include <gtest/gtest.h>

#include "engine/base/ProcessValue.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Components.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Screen.h"

namespace harvale {

class UiTest : public testing::Test {
protected:
    UiTest() {
        RegisterUiComponents();
        SceneFile::SetFolder("scenes");
        SceneFile::TakeProblems();
        Screen::SetSize({1920, 1080});
        Input::Get() = {};
        ProcessValues::ResetAll();
        AddUiSystems(world);
        canvas = GameObject::Create("Canvas");
        canvas->AddComponent<RectTransform>();
        canvas->AddComponent<Canvas>();
        canvas->AddComponent<Raycaster>();
    }
    ~UiTest() override { EXPECT_EQ(SceneFile::TakeProblems(), std::vector<std::string>{}); }

    void Frame(int count = 1) {
        for (; count > 0; --count) {
            world.Frame(1.0 / 60);
            Input::Get().EndFrame();
        }
    }

    /// Makes the objects of a scene-file text below `parent`, or on the canvas.
    Ref<GameObject> Make(const std::string& json, Ref<GameObject> parent = {}) {
        const std::optional<JsonValue> description = JsonValue::Parse(json);
        if (!description) throw std::invalid_argument("no JSON: " + json);
        const Ref<GameObject> made = GameObject::Clone(*SceneFile::Parse(*description), parent ? parent : canvas);
        Frame();
        return made;
    }

    static Vec2 Middle(const GameObject& object) {
        return Vec2(object.transform.ToWorld(Vec3(object.rect()->LocalRect().Center(), 0)));
    }
    /// The place of the cursor before a character of a line.
    static Vec2 CaretAt(Text& line, int character) {
        const Rect box = line.rect().LocalRect();
        return Vec2(line.transform().ToWorld(Vec3(box.x + line.Arranged().CaretAt(character).x, box.Center().y, 0)));
    }
    void Press(Vec2 at) {
        Input::Get().MovePointer(at);
        Input::Get().PressButton(0);
        Frame();
    }
    void MoveTo(Vec2 at) {
        Input::Get().MovePointer(at);
        Frame();
    }
    void Release() {
        Input::Get().ReleaseButton(0);
        Frame();
    }
    void Tap(Vec2 at) {
        Press(at);
        Release();
    }
    void Tap(const Ref<GameObject>& object) { Tap(Middle(*object)); }
    void Drag(Vec2 from, Vec2 to, int frames = 10) {
        Press(from);
        for (int i = 1; i <= frames; ++i) MoveTo(glm::mix(from, to, float(i) / float(frames)));
        Release();
    }
    void Type(const std::string& text) {
        Input::Get().TypeText(text);
        Frame();
    }
    void Key(const std::string& key, bool shift = false, bool control = false) {
        Input::Get().PressKey(key, shift, control);
        Input::Get().ReleaseKey(key);
        Frame();
    }

    World world;
    Ref<GameObject> canvas;
};

}  // namespace harvale
