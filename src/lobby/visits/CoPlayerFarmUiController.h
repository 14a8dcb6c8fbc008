#pragma once
/// The display of a visited farm: whose it is, and the ways to the own farm and to the map.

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
    /// The player's own things may have changed meanwhile: all data are loaded anew first.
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
