#pragma once
/// Begins a breeding: first the pair, then the generation of their baby.

#include <string>
#include <vector>

#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"
#include "superhero/panel/ParentChoice.h"

namespace harvale {

class NewBreeding : public SingletonMono<NewBreeding> {
    HARVALE_COMPONENT(NewBreeding)
public:
    void OpenBreedSelectionPanel();
    void Close();

protected:
    void OnStart() override;
    void OnSecond() override;

private:
    ParentChoice Father() { return {bsMaleShDropdown, bsMaleShImg, avblMaleSh, breedSelectMaleId}; }
    ParentChoice Mother() { return {bsFemaleShDropdown, bsFemaleShImg, avblFemaleSh, breedSelectFemaleId}; }

    void Choose(const ParentChoice& parent);
    void BackToBreedSelectionPanel();
    Task<> OpenGenSelectionPanel();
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
