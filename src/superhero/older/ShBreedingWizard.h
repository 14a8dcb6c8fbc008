#pragma once
/// Starts a new breeding in the older panel, in several screens: the choice of the pair, the generation of the baby,
/// and the confirmation.

#include "core/Panel.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "superhero/panel/ParentChoice.h"

namespace harvale {

class ShBreedingWizard : public SingletonMono<ShBreedingWizard> {
    HARVALE_COMPONENT(ShBreedingWizard)
public:
    /// Begins at the first screen, with the heroes that the player has now.
    void SetupBreedingInitiationRoom();

protected:
    void OnStart() override;

private:
    enum Screen { INTRODUCTION, PAIR, GENERATION, CONFIRMATION };

    ParentChoice Father() {
        return {maleShDropdown, breedingMaleShImage, availableGen1MaleShList, selectedMaleShForBreeding};
    }
    ParentChoice Mother() {
        return {femaleShDropdown, breedingFemaleShImage, availableGen1FemaleShList, selectedFemaleShForBreeding};
    }
    void Choose(const ParentChoice& parent);

    void ChangeBreedingProcessScreens(int screenIndex);
    Task<> Continue();
    void ShowBubble();
    void ShowConfirmation();
    Task<> RequestToStartNewBreeding();

    std::vector<Ref<GameObject>> breedingProcessScreens;
    Needed<GameObject> breedingNewTabHolder, breedingsNoSuperheroPanel, shBreedingActionBubble, loaderUi;
    Needed<Text> breedingNoSuperheroText, shBreedingActionBubbleText;
    Needed<Button> breedingsNoSuperheroPanelBuyButton, newBreedingButton, shBreedingProcessContinueButton,
        shBreedingProcessGoBackButton;

    Needed<Dropdown> maleShDropdown, femaleShDropdown;
    Needed<Image> breedingMaleShImage, breedingFemaleShImage;
    Needed<Toggle> gen1AButton, gen1BButton;
    Needed<Image> confirmationScreenMaleShImage, confirmationScreenFemaleShImage;
    Needed<Text> confirmationScreenMaleShText, confirmationScreenFemaleShText, selectedGenerationText,
        selectedNoOfDaysText;
    Needed<Panel> breedingStartedPanel;
    Needed<Text> breedingSuccessMsgText;

    int shBreedingProcessScreenIndex = INTRODUCTION;
    std::vector<std::string> availableGen1MaleShList, availableGen1FemaleShList;
    std::string selectedMaleShForBreeding, selectedFemaleShForBreeding;
};

}  // namespace harvale
