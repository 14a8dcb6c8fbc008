#pragma once
/// Fields for the player's first and last name, with a button that saves them.

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "server/records/Account.h"

namespace harvale {

class ProfileNames : public Component {
    HARVALE_COMPONENT(ProfileNames)
public:
    /// Raised when the server has saved new names.
    Event<> onSaved;

    /// Shows the names in the profile, unless the player is just editing them.
    void Show(const UserProfile& profile);
    /// Shows the saved names again and drops unsaved changes.
    void Restore();

protected:
    void OnStart() override;

private:
    bool IsEdited() const;
    void UpdateSaveButton();
    Task<> updateUserData(std::string first, std::string last);

    Needed<InputField> firstName, lastName;
    Needed<Button> profileSaveChangesBtn;
    Profile names;  // as the server has them
};

}  // namespace harvale
