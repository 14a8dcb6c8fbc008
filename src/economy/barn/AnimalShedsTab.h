#pragma once
/// The barn's tab of animals: one page for each shed, with what its next meal takes and gives.

#include "core/widgets/CardList.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "economy/GivesAndTakes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Toggle.h"
#include "session/Shared.h"

namespace harvale {

class AnimalShedsTab : public Component {
    HARVALE_COMPONENT(AnimalShedsTab)
public:
    /// Raised when the player chooses another shed.
    Event<> onChosen;

    /// Chooses a shed without raising `onChosen`.
    void Choose(int shedId);
    /// Chooses the first shed that has animals, or the first one if all are empty. Call it only while the tab shows.
    void ChooseInhabited();
    int ShedId() const;
    /// The player's animals in the chosen shed, superheroes before their babies.
    std::vector<Shared<AssetDetails>> Animals() const;
    void UpdateAnimalShedsTabDashBoard();

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    void ShowCount();
    void ShowFeeding();
    /// What the next meal gives and takes. Its tiles have pictures, so `OnSecond` rebuilds them only if it has changed.
    struct Meal {
        Amounts gives, takes;
        bool operator==(const Meal&) const = default;
    };
    Meal NextMeal() const;
    void ShowMeal(const Meal& meal);

    std::vector<Ref<Toggle>> shedBtns;  ///< in the order of `ShedKind::barnTab`
    Needed<GameObject> animalShedsDashboard;
    Needed<Text> totalAnimalsTxt, feedTimeTxt;
    Needed<GameObject> nextFeedHolder;
    Needed<Button> feedAllBtn;
    Needed<CardList> givesHolder, takesHolder;
    Meal shown;
};

}  // namespace harvale
