#pragma once
/// Begins a breeding: first the pair, then the generation of their baby.

#include <string>
#include <vector>

#include "engine/scene/Singletons.h"
#include "engine/ui/Controls.h"

namespace harvale {

class NewBreeding : public SingletonMono<NewBreeding> {
    HARVALE_COMPONENT(NewBreeding)
public:
    void OpenBreedSelectionPanel();
    void Close();

protected:
    void OnStart() override;

private:
    /// One half of the pair.
    struct Parent {
        const Ref<Dropdown>& dropdown;
        const Ref<Image>& image;
        std::vector<std::string>& heroes;  ///< that the player owns, as they stand in the list
        std::string& chosen;
    };
    Parent Father() { return {bsMaleShDropdown, bsMaleShImg, avblMaleSh, breedSelectMaleId}; }
    Parent Mother() { return {bsFemaleShDropdown, bsFemaleShImg, avblFemaleSh, breedSelectFemaleId}; }

    void Offer(Parent parent, bool isMale);
    void Choose(Parent parent);
    void BackToBreedSelectionPanel();
    void OpenGenSelectionPanel();
    void GoBack();
    Task<> AddNewBreeding();

    Needed<GameObject> breedSelectionPanel;
    Needed<GameObject> breedSelectionPanelHolder, breedGenSelectionPanelHolder, breedSelectionEmptyHolder;
    Needed<Dropdown> bsMaleShDropdown, bsFemaleShDropdown;
    Needed<Image> bsMaleShImg, bsFemaleShImg;
    Needed<Button> bsNextBtn, bsBackBtn, bsStartBtn;
    Needed<Text> bsGen1aFeedTxt, bsGen1bFeedTxt;
    Needed<Toggle> bsGen1aToggle, bsGen1bToggle;
    Needed<GameObject> loaderUi;

    std::vector<std::string> avblMaleSh, avblFemaleSh;
    std::string breedSelectMaleId, breedSelectFemaleId;
};

}  // namespace harvale
