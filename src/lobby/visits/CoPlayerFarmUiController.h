#pragma once
/// The display on a visited farm: its name, and buttons to the player's own farm and to the map.

#include "engine/scene/GameObject.h"
#include "engine/ui/Button.h"

namespace harvale {

class CoPlayerFarmUiController : public Component {
    HARVALE_COMPONENT(CoPlayerFarmUiController)
protected:
    void OnStart() override;
    void OnDestroy() override;

private:
    void SetFarmName();
    /// Reloads all data and then goes to the player's farm: his own assets may have changed meanwhile.
    void BackToFarmTrigger();
    void BackToFarm();
    void OpenMap();
    void DisableButtons();

    Needed<Text> farmNameTxt;
    Needed<Button> myFarm, viewMap;
    Needed<GameObject> exitSceneHolder;
    bool isGoingHome = false;
};

}  // namespace harvale
