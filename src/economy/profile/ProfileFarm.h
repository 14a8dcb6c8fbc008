#pragma once
/// The profile's page about the farm: name, code and description, as other players see them. Farms that aren't on the
/// world map yet have no code.

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"

namespace harvale {

class ProfileFarm : public Component {
    HARVALE_COMPONENT(ProfileFarm)
public:
    /// Raised when the player goes to the map, so that the panel around this page can close.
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
