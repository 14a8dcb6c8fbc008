#pragma once
/// Runs a world with the widgets of `core`, on a phone whose keyboard the test shows and hides.

#include <filesystem>

#include "core/Components.h"
#include "engine/base/Clock.h"
#include "engine/base/ProcessValue.h"
#include "engine/host/Services.h"
#include "engine/platform/RecordingPlatform.h"
#include "engine/ui/UiTest.h"
#include "engine/world/Components.h"
#include "engine/world/Systems.h"
#include "host/TemporaryFolder.h"

namespace harvale {

class WidgetTest : public UiTest {
protected:
    WidgetTest() {
        ProcessValues::ResetAll();
        RegisterWorldComponents();
        RegisterCoreComponents();
        AddWorldSystems(world);
        Services services;
        services.platform = &phone;
        services.options.platform = PlatformKind::Android;
        services.options.dataFolder = folder.path;
        Services::Replace(services);
    }
    ~WidgetTest() override { Services::Replace({}); }

    void Advance(double seconds, double frameSeconds = 1.0 / 60) {
        for (double left = seconds; left > 1e-6; left -= frameSeconds) {
            world.Frame(std::min(left, frameSeconds));
            Input::Get().EndFrame();
        }
    }
    /// Makes the objects of a scene-file text, and returns the first component of type `T`.
    template <class T>
    T& MakeWith(const std::string& json) {
        return *Make(json)->GetComponentInChildren<T>(true);
    }

    TemporaryFolder folder;
    RecordingPlatform phone{folder.path};
};

}  // namespace harvale
