#pragma once
/// A tour whose screens have buttons to go on, back and out:
///
///     class ShHouseOnboard : public SingletonMono<ShHouseOnboard, TabTour> { HARVALE_COMPONENT(ShHouseOnboard) };
///
/// `scenes/hud/tours/Tour.json` is its template.

#include "engine/scene/Singletons.h"
#include "hud/tours/Tour.h"

namespace harvale {

class TabTour : public Tour {
    HARVALE_COMPONENT(TabTour)
public:
    /// Behind the last screen the tour ends.
    void NextScreen() override { ChangeScreen(currentScreen + 1); }
    void PreviousScreen() override { ChangeScreen(std::max(currentScreen - 1, 0)); }
    void Close() override;

protected:
    void OnStart() override;
    void OpenOnBoardScreen() override { ChangeScreen(0); }

private:
    void ChangeScreen(int screen);

    std::vector<Ref<Button>> backBtns, nextBtns;
    Ref<Button> skipBtn;         ///< on every screen but the last
    Ref<Button> skipBtnScreen1;  ///< takes its place on the first screen
};

class HvxMineOnboard : public SingletonMono<HvxMineOnboard, TabTour> {
    HARVALE_COMPONENT(HvxMineOnboard)
};
class AssetMineOnboard : public SingletonMono<AssetMineOnboard, TabTour> {
    HARVALE_COMPONENT(AssetMineOnboard)
};
class ShHouseOnboard : public SingletonMono<ShHouseOnboard, TabTour> {
    HARVALE_COMPONENT(ShHouseOnboard)
};

}  // namespace harvale
