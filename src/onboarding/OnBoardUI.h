#pragma once
/// Shows a new player round the display of his own farm, one screen at a time. Later it greets him when he has signed
/// in again, and points new players to the job board three times.
///
/// While it is open, action popups, nudges, notices and the reminders of the trial wait: `PanelRegistry` knows it.

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"

namespace harvale {

class OnBoardUI : public SingletonMono<OnBoardUI> {
    HARVALE_COMPONENT(OnBoardUI)
public:
    bool isOnBoardUiOpen = false;

    /// Once a visit: what is due opens as soon as the player stands on his farm and is free.
    void StartUIOnboarding();

    // What the buttons of the screens call

    /// By its number; -1 ends the intro.
    void changeScreen(int screen);
    void NextScreen();
    /// Leaves out the rest, for good, but for the last words.
    void Skip();
    void Close() { changeScreen(-1); }

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnLateFrame() override;

private:
    Routine ArriveFromRose();
    Routine UpdateWelcomeScreen();
    Routine PointAtJobBoard();

    void Open();
    static void ArrangeDisplay(int screen);
    Routine Relight(int next);
    Routine LeaveLitUntilGone();
    static void Light(int about);
    void PutShadeInFront(float part);
    void UpdateTrailAssets();
    void End();
    static void LeaveRoseBehind();

    Needed<GameObject> holder, host;
    Needed<GameObject> backPanel;                 ///< the shade
    Needed<Image> frontShade;                     ///< while what is lit changes
    std::vector<Ref<CanvasGroup>> onBoardScreen;  ///< in the order of `Screen` in the source file
    std::vector<Ref<RectTransform>> besideChip;   ///< what is said about the value chip
    Needed<GameObject> jobsGestureScreen;
    std::vector<Ref<Image>> assetImage;  ///< of the gifts
    std::vector<Ref<Text>> assetCount;
    Needed<Text> endScreenText;
    Needed<Button> gestureButton;  ///< after a skip
    Needed<Button> jobPlayBtn;     ///< opens the job board (hud/PanelButton.h)
    float defaultPosX = 56;        ///< between that and the chip

    bool isStarted = false, isSkipped = false;
    bool isFirstTime = false;  // and not a player who has been led round before
    int screenIndex = -1;
    int lit = -1;  // the first screen about what lies above the shade; -1: nothing does
    float shadeInFront = 0;
    RoutineId relighting;
    double startedAt = 0;
};

}  // namespace harvale
