#pragma once
/// The babies' tab of the older panel: breedings that are running, those that have hatched, and a page to start a new
/// one.

#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "server/records/Superhero.h"

namespace harvale {

class ShBreedingList : public SingletonMono<ShBreedingList> {
    HARVALE_COMPONENT(ShBreedingList)
public:
    void BreedingPanelEnable();
    void ShowBreedingActiveTab() { ShowTab(breedingActiveTabButton); }
    void ShowBreedingCompletedTab() { ShowTab(breedingCompletedTabButton); }

protected:
    void OnStart() override;

private:
    void ShowTab(const Ref<Toggle>& button);
    void OnBreedingTabChanged();
    void UpdateBreedingsCards();
    Task<> LoadBreedingsCards();

    Needed<Toggle> breedingActiveTabButton, breedingCompletedTabButton, breedingNewTabButton;
    Needed<CardList> breedingCards;
    Needed<GameObject> breedingsHolder, noBreedingTabHolder, breedingRoomHolder, breedingRulesHolder, loaderUi;
    Needed<Text> noBreedingPanelText;
    Needed<Button> noExistingBreedingsNewBreedingButton;
};

}  // namespace harvale
