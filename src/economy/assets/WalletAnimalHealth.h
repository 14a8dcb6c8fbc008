#pragma once
/// Weak animals don't travel: before one is withdrawn, its health is restored for HVX.
///
/// Its popups are the wallet's: each stands below `PopupView`.

#include "engine/ui/Controls.h"
#include "server/records/Animals.h"

namespace harvale {

class WalletAnimalHealth : public Component {
    HARVALE_COMPONENT(WalletAnimalHealth)
public:
    /// Whether the player has to restore the health of what he wants to withdraw. If so, he is offered to, and `onward`
    /// is called when he goes on with a healthy animal.
    bool AnimalHealthCheck(const std::string& currencyId, std::function<void()> onward);

protected:
    void OnStart() override;

private:
    Task<> LoadOffer(std::string animalId);
    void GoOnWithoutOffer(const std::string& animalId);
    void SetAnimalHealthData(const RestoreAnimalUniqueData& offer);
    Task<> Restore();
    bool IsShowing(const Ref<GameObject>& popup, const std::string& animalId) const;

    RestoreAnimalUniqueData currentAnimal;  // the offer that shows
    std::function<void()> goOn;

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
