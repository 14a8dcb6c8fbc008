#pragma once
/// The player's farm, with functions to use tools on fields and trees.

#include "crops_animals/crops/Crop.h"
#include "engine/ui/Screen.h"
#include "farm/avatar/AvatarTask.h"
#include "farm/placing/PlacingTest.h"
#include "session/AllAssetsData.h"

namespace harvale {

using State = Crop::State;

class CropsTest : public PlacingTest {
protected:
    using PlacingTest::PlacingTest;
    /// Finds a plot by its asset and state; null if there is none.
    static Ref<Crop> Find(const std::string& assetId, State state) {
        for (const Ref<Crop>& plot : World::Get().FindAll<Crop>()) {
            if (plot->Info().id == assetId && plot->GetState() == state) return plot;
        }
        return {};
    }
    void Until(const Ref<Crop>& plot, State state) {
        for (int i = 0; i < 150 && plot->GetState() != state; ++i) host.Advance(100ms);
        EXPECT_EQ(plot->GetState(), state);
    }

    void OpenCard(const Ref<Crop>& plot) {
        Tap(plot->GetComponent<DragRotHandler>());
        host.Advance(1s);
    }
    /// Carries a tool of the open card over these plots, in that order, and lets it go.
    void CarryOver(const std::string& tool, const std::vector<Ref<Crop>>& plots) {
        const auto place = host.Read("text:" + tool)["screen"].Items();  // counted from the upper left corner
        Press({place[0].AsNumber() + place[2].AsNumber() / 2,
               Screen::Size().y - place[1].AsNumber() - place[3].AsNumber() / 2});
        for (const Ref<Crop>& plot : plots) {
            Input::Get().MovePointer(PixelsOf(plot->GetComponent<DragRotHandler>()));
            Frame();
        }
        Release();
    }
    void Use(const std::string& tool, const Ref<Crop>& plot) {
        OpenCard(plot);
        CarryOver(tool, {plot});
    }

    static std::string BalanceOf(const std::string& asset) {
        const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
        return fmt::format("{} + {}", catalogue->GetAvailableBal(asset), catalogue->GetLockedBal(asset));
    }
    static std::string ShownModel(const Ref<Crop>& plot) {
        for (const char* holder : {"DefaultCropHolder", "CarrotCropHolder"}) {
            const Ref<GameObject> models = plot->object().Find(holder);
            for (size_t i = 0; models && i < models->ChildCount(); ++i) {
                if (models->Child(i)->IsActive()) return models->Child(i)->name();
            }
        }
        return "";
    }
};

}  // namespace harvale
