#pragma once
/// A tour whose screens have buttons to go on, back and out:
///
///     class ShHouseOnboard : public SingletonMono<ShHouseOnboard, TabTour> { HARVALE_COMPONENT(ShHouseOnboard) };
///
/// `scenes/hud/tours/Tour.json` is its template. Where a tap anywhere goes on, the screens are the buttons (TapScreen).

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
    void ShowSkip(int screen) const;
    void LetGoOn(bool isAllowed) const;
    Routine LetGoOnLater();

    std::vector<Ref<Button>> backBtns, nextBtns;
    Ref<Button> skipBtn;           ///< on every screen but the last
    Ref<Button> skipBtnScreen1;    ///< takes its place on the first screen
    bool isForNewPlayers = false;  ///< who is new can't skip it
    double secondsToRead = 0;      ///< until each screen can be left
    RoutineId reading;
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
class InventoryOnBoarding : public SingletonMono<InventoryOnBoarding, TabTour> {
    HARVALE_COMPONENT(InventoryOnBoarding)
};
class ShopOnboardingUi : public SingletonMono<ShopOnboardingUi, TabTour> {
    HARVALE_COMPONENT(ShopOnboardingUi)
};
class WalletOnboarding : public SingletonMono<WalletOnboarding, TabTour> {
    HARVALE_COMPONENT(WalletOnboarding)
};
class AssetMiningOnboarding : public SingletonMono<AssetMiningOnboarding, TabTour> {
    HARVALE_COMPONENT(AssetMiningOnboarding)
};
class AvatarJobsOnboarding : public SingletonMono<AvatarJobsOnboarding, TabTour> {
    HARVALE_COMPONENT(AvatarJobsOnboarding)
};
class AvatarStatusOnboarding : public SingletonMono<AvatarStatusOnboarding, TabTour> {
    HARVALE_COMPONENT(AvatarStatusOnboarding)
};
class RestoreAnimalBarnOnboarding : public SingletonMono<RestoreAnimalBarnOnboarding, TabTour> {
    HARVALE_COMPONENT(RestoreAnimalBarnOnboarding)
};
/// Counts as soon as it has opened.
class NotificationOnboarding : public SingletonMono<NotificationOnboarding, TabTour> {
    HARVALE_COMPONENT(NotificationOnboarding)
protected:
    void OpenOnBoardScreen() override;
};

}  // namespace harvale
