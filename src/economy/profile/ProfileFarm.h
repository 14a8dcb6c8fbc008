#pragma once
/// The farm as others find it: its name, its code and what the player says about it. A farm that isn't on the world map
/// yet has no code.

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "server/records/Farm.h"

namespace harvale {

class ProfileFarm : public Component {
    HARVALE_COMPONENT(ProfileFarm)
public:
    /// The map was chosen: whatever shows this page closes.
    Event<> onLeft;

    void Show();

protected:
    void OnStart() override;

private:
    void OpenMap();
    Task<> updateFarmData(std::string name, std::string description);

    Needed<GameObject> farmMarkView, farmDetailsView;
    Needed<Button> markFarmBtn, viewMapBtn, farmCodeCopyBtn, farmSaveChangesBtn;
    Needed<InputField> farmName, farmCode, farmDescription;
};

}  // namespace harvale
