#pragma once
/// The window that restores the health of a shed's weak animals:
///
///     RestoreAnimalUi::instance()->OpenFor(shed->shelterId);

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "crops_animals/health/RestoreAnimalData.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/ScrollView.h"

namespace harvale {

class RestoreAnimalUi : public SingletonMono<RestoreAnimalUi, Panel> {
    HARVALE_COMPONENT(RestoreAnimalUi)
public:
    /// Opens the window with that animal chosen, else the weakest one. It closes by itself when no animal of the shed
    /// is weak.
    void OpenFor(int shedId, const std::string& animalId = "");

protected:
    void OnStart() override;
    void OnOpened() override;
    void OnSecond() override;

private:
    Task<bool> Load();
    void ShowDetails(bool areThere);
    void ShowOffers();
    void CloseWithShed();
    void Choose(const std::string& animalId);
    void ShowButton(const RestoreAnimalUniqueData& offer) const;
    Routine Reveal(Ref<GameObject> card);
    Task<bool> IsPriceTrue(std::string price);
    Task<> Restore();
    void DisableUntilRead();
    const RestoreAnimalUniqueData* Chosen() const;

    Needed<CardList> animals;
    Needed<ScrollView> row;  // scrolls `animals`
    Needed<GameObject> cost, loadingPanel;
    Needed<Text> descTxt, hvxRequiredRestoreTxt;
    Needed<Button> restoreButton;
    std::string descriptionTxt;  ///< with {text} for the animal and {text1} for its new health

    // The page that explains how health is restored
    Needed<GameObject> infoPopup;
    Needed<Text> infoDescTxt;
    Needed<Button> infoBtn, infoCloseBtn, knowMoreBtn;
    std::string infoDescriptionTxt;  ///< with {text} for the new health

    Latest loads{*this};
    DateTime offersCameAt;
    bool isBeingRead = false;  // the message about the last success
    int shedId = 0;
    std::string chosenId;
};

/// One kind of weak animals.
class RestoreAnimalUiItem : public Component {
    HARVALE_COMPONENT(RestoreAnimalUiItem)
public:
    void Setup(const RestoreAnimalUniqueData& offer);
    std::string animalId;

private:
    Needed<Image> photo;
    Needed<Text> name, caption;
};

}  // namespace harvale
