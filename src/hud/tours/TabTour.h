#pragma once
/// A tour whose screens have buttons to go on, to go back and to skip the rest:
///
///     class ShHouseOnboard : public SingletonMono<ShHouseOnboard, TabTour> { HARVALE_COMPONENT(ShHouseOnboard) };
///
/// `scenes/hud/tours/Tour.json` is its template. In tours where a tap anywhere leads on, the screens themselves are the
/// buttons (TapScreen).

#include "engine/scene/Singletons.h"
#include "hud/tours/Tour.h"

namespace harvale {

class TabTour : public Tour {
    HARVALE_COMPONENT(TabTour)
public:
    /// Shows the next screen, or ends the tour after the last one.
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
    Ref<Button> skipBtnScreen1;    ///< replaces `skipBtn` on the first screen
    bool isForNewPlayers = false;  ///< hides `skipBtn` from new players
    double secondsToRead = 0;      ///< before the player can go on to the next screen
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
/// The tour about notices. It counts as seen once it has opened.
class NotificationOnboarding : public SingletonMono<NotificationOnboarding, TabTour> {
    HARVALE_COMPONENT(NotificationOnboarding)
protected:
    void OpenOnBoardScreen() override;
};

}  // namespace harvale
