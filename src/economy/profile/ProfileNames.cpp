#include "economy/profile/ProfileNames.h"

#include "core/PopupPanel.h"
#include "engine/text/Text.h"
#include "server/HV_Requests.h"
#include "server/ShowFailure.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ProfileNames, Component, firstName, lastName, profileSaveChangesBtn)

void ProfileNames::OnStart() {
    for (const Ref<InputField>& field : {firstName, lastName}) {
        field->onChanged.Add([this](const std::string&) { UpdateSaveButton(); });
    }
    profileSaveChangesBtn->onClick.Add([this] { return updateUserData(firstName->text(), lastName->text()); });
}

void ProfileNames::Show(const UserProfile& profile) {
    const bool isEdited = IsEdited();
    names = profile.profiles.empty() ? Profile() : profile.profiles.front();
    isEdited ? UpdateSaveButton() : Restore();
}

void ProfileNames::Restore() {
    firstName->SetTextWithoutEvent(names.first_name);
    lastName->SetTextWithoutEvent(names.last_name);
    UpdateSaveButton();
}

bool ProfileNames::IsEdited() const {
    return firstName->text() != names.first_name || lastName->text() != names.last_name;
}

void ProfileNames::UpdateSaveButton() {
    profileSaveChangesBtn->SetInteractable(IsEdited() && !firstName->text().empty() && !lastName->text().empty());
}

Task<> ProfileNames::updateUserData(std::string first, std::string last) {
    if (Trim(first).empty() || Trim(last).empty()) {
        PopupPanel::ShowToast("First Name & Last Name can't be empty.");
        co_return;
    }
    const auto reply = co_await HV_Requests::instance()->UpdateProfile(first, last);
    if (!reply.success) co_return ShowFailure(reply);
    const Profile saved = reply.result.value_or(Profile{.first_name = first, .last_name = last});
    LoadGameData::instance()->SetUserProfile(saved.first_name, saved.last_name);
    PopupPanel::ShowToast("Your Name has successfully set", PopupMessageType::SUCCESS);
    if (!HasObject()) co_return;
    const bool hasGoneOn = IsEdited() && (firstName->text() != first || lastName->text() != last);
    names = saved;
    hasGoneOn ? UpdateSaveButton() : Restore();
    onSaved.Raise();
}

}  // namespace harvale
