#pragma once
/// The wallet's popups that restore a weak animal's health for HVX. They open in place of the withdrawal page, as only
/// healthy animals can be withdrawn.

#include "core/Latest.h"
#include "engine/ui/Toggle.h"
#include "server/records/Animals.h"

namespace harvale {

class WalletAnimalHealth : public Component {
    HARVALE_COMPONENT(WalletAnimalHealth)
protected:
    void OnStart() override;

private:
    /// For a weak animal, offers to restore its health and returns true.
    bool AnimalHealthCheck(const std::string& currencyId);
    Task<> LoadOffer(std::string animalId);
    void GoOnWithoutOffer(const std::string& animalId);
    void SetAnimalHealthData(const RestoreAnimalUniqueData& offer);
    Task<> Restore();
    bool IsShowing(const Ref<GameObject>& popup, const std::string& animalId) const;

    Latest offers{*this};
    RestoreAnimalUniqueData currentAnimal;  // offer in the open popup
    Needed<Toggle> withdrawTab;

    Needed<GameObject> animalHealthPopup;
    Needed<Text> animalHealthRestoreText, aniNameHRestoreText, aniQuantHRestoreText, aniCurrentHealthText,
        aniPayHRestoreText;
    Needed<Button> animalHRestoreConfirmBtn, animalHRestoreCancleBtn;

    Needed<GameObject> animalHealthRestoreConfirmPopup;
    Needed<Text> aniHealthConfirmText;
    Needed<Button> animalHConfirmPayBtn, animalHConfirmCancleBtn;

    Needed<GameObject> insufficientHvxPopup;
    Needed<Button> insuffiHvxBuyBtn, insuffiHvxCancleBtn;

    Needed<GameObject> animalHealthSuccessPanel;
    Needed<Text> aniHealthSuccessText;
    Needed<Button> aniHSuccContBtn;
};

}  // namespace harvale
