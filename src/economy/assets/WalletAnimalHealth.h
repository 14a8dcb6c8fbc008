#pragma once
/// Weak animals don't travel: before one is withdrawn, its health is restored for HVX. This stands on the wallet and
/// keeps the player from the withdrawal until then.

#include "core/Latest.h"
#include "engine/ui/Toggle.h"
#include "server/records/Animals.h"

namespace harvale {

class WalletAnimalHealth : public Component {
    HARVALE_COMPONENT(WalletAnimalHealth)
protected:
    void OnStart() override;

private:
    /// True for a weak animal: the player is offered to restore its health.
    bool AnimalHealthCheck(const std::string& currencyId);
    Task<> LoadOffer(std::string animalId);
    void GoOnWithoutOffer(const std::string& animalId);
    void SetAnimalHealthData(const RestoreAnimalUniqueData& offer);
    Task<> Restore();
    bool IsShowing(const Ref<GameObject>& popup, const std::string& animalId) const;

    Latest offers{*this};
    RestoreAnimalUniqueData currentAnimal;  // the offer that shows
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
