#pragma once
/// Explains a part of the game the first time that it is used, screen by screen, in front of everything else. It opens
/// on the player's own farm only, and never again once it has come to an end; skipping it counts.
///
/// `TabTour` is the usual kind. Panels open their tours through `Tours`. Its screens are a `TourScreen` each.

#include "engine/scene/GameObject.h"
#include "hud/Spotlight.h"

namespace harvale {

class Tour : public Component {
    HARVALE_COMPONENT(Tour)
public:
    /// It has never come to its end on this device.
    bool IsOnBoarding() const;
    bool IsInProgress() const { return isInProgress; }
    virtual bool IsDue() const;
    int ScreenCount() const { return int(screens.size()); }
    /// Counted from 0; -1 before and after.
    int CurrentScreen() const { return currentScreen; }
    Spotlight& Light() const { return *spotlight; }

    /// Nothing unless it is due.
    void Open();
    virtual void NextScreen() = 0;
    virtual void PreviousScreen() = 0;
    virtual void Close() = 0;
    /// Above the shade, until the player leaves the screen (hud/Lift.h).
    void Lift(GameObject& element);

protected:
    void OnCreate() override;
    virtual void OpenOnBoardScreen() = 0;
    void ShowOnly(int screen);
    /// Tells the panel that the tour explains.
    void Announce(int screen) const;
    void Finish();
    /// Never again.
    void Remember() const;

    std::string storedFlag;  ///< the setting that is 1 from its end on; tours of one topic share it
    Needed<GameObject> holder;
    Needed<Spotlight> spotlight;
    std::vector<Ref<GameObject>> screens;
    int currentScreen = -1;

private:
    Routine Arrive();
    void DropLifted();
    Routine LeaveLitUntilGone();

    std::vector<Ref<GameObject>> lifted;
    bool isInProgress = false;
};

}  // namespace harvale
