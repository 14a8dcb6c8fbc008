#pragma once
/// The player's names, which he can change.

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "server/records/Account.h"

namespace harvale {

class ProfileNames : public Component {
    HARVALE_COMPONENT(ProfileNames)
public:
    /// The server knows other names now.
    Event<> onSaved;

    /// What the player is typing stays.
    void Show(const UserProfile& profile);
    /// What was typed and not saved is forgotten.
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
