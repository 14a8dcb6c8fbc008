#pragma once
/// Runs a world with the components of `core`, new settings, silent audio, and a platform that only records its calls.

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "core/Components.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"
#include "engine/host/Services.h"
#include "engine/input/Input.h"
#include "engine/net/HttpClient.h"
#include "engine/platform/RecordingPlatform.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/World.h"
#include "engine/storage/SettingsStore.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Components.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Screen.h"
#include "engine/world/Components.h"
#include "engine/world/Systems.h"
#include "host/TemporaryFolder.h"

namespace harvale {

class CoreTest : public testing::Test {
protected:
    CoreTest() {
        ProcessValues::ResetAll();
        Input::Get() = {};
        Screen::SetSize({1920, 1080});
        RegisterUiComponents();
        RegisterWorldComponents();
        RegisterCoreComponents();
        SceneFile::TakeProblems();
        StartAs(PlatformKind::WebGl);
        AddUiSystems(world);
        AddWorldSystems(world);
        world.AddSystem(Moment::Replies, [this] { http.Poll(); });
        MakeCanvas();
    }
    ~CoreTest() override {
        EXPECT_EQ(SceneFile::TakeProblems(), std::vector<std::string>{});
        Services::Replace({});
    }

    /// Sets up the services as if the game ran on `platform`.
    void StartAs(PlatformKind platform) {
        Services services;
        services.settings = &settings;
        services.http = &http;
        services.audio = &audio;
        services.platform = &outside;
        services.options.dataFolder = folder.path;
        services.options.platform = platform;
        Services::Replace(services);
    }

    void Advance(double seconds, double frameSeconds = 1.0 / 60) {
        for (double left = seconds; left > 1e-6; left -= frameSeconds) Frame(std::min(left, frameSeconds));
    }
    void Frame(double seconds = 1.0 / 60) {
        world.Frame(seconds);
        audio.Advance(seconds);
        Input::Get().EndFrame();
    }

    /// Loads an empty scene of that name: the real one would bring its own panels.
    void GoTo(const std::string& scene) {
        std::ofstream(folder.path + "/" + scene + ".json") << "{}";
        const std::string scenes = SceneFile::Folder();
        SceneFile::SetFolder(folder.path);
        world.LoadScene(scene);
        Frame();
        SceneFile::SetFolder(scenes);
        MakeCanvas();
    }

    /// Makes an object with one component, outside the canvas.
    template <class T>
    static T& Make() {
        return *GameObject::Create("Object")->AddComponent<T>();
    }
    /// Makes the objects of a scene file on the canvas.
    Ref<GameObject> MakeView(const std::string& file) {
        const Ref<GameObject> view = SceneFile::Make(file, canvas);
        Frame();
        return view;
    }
    void TapMiddle() {
        Input::Get().MovePointer({960, 540});
        Input::Get().PressButton(0);
        Frame();
        Input::Get().ReleaseButton(0);
        Frame();
    }
    static std::string TextOf(const Ref<GameObject>& view, const std::string& name) {
        const Ref<GameObject> label = view->FindDescendant(name);
        return label ? label->GetComponentInChildren<Text>(true)->text() : "(no " + name + ")";
    }

    TemporaryFolder folder;
    SettingsStore settings{folder.path, {}};
    HttpClient http;
    SilentAudioDevice audio{"assets/sounds"};
    RecordingPlatform outside{folder.path};
    World world;
    Ref<GameObject> canvas;

private:
    void MakeCanvas() {
        canvas = GameObject::Create("Canvas");
        canvas->AddComponent<RectTransform>();
        canvas->AddComponent<Canvas>();
        canvas->AddComponent<Raycaster>();
    }
};

}  // namespace harvale
