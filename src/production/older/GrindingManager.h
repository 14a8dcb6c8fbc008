#pragma once
/// The older feed mill panel: the player's orders, and three pages that lead to a new one. It sends the same orders as
/// the newer panel.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "production/mill/GrindingRules.h"
#include "production/older/GrindingQuantity.h"

namespace harvale {

class GrindingManager : public SingletonMono<GrindingManager, Panel> {
    HARVALE_COMPONENT(GrindingManager)
public:
    void SelectCorp(const std::string& cropId);
    void SelectMill(const MillOffer& mill);

protected:
    void OnStart() override;
    void OnOpened() override;

private:
    enum class Page { Grindings, Crop, Mill, Review };

    void ChangePanel(Page next);
    void LoadGrindings();
    Task<> GetGrindings();
    void SetGrindings(const std::vector<CropGrinding>& orders);
    void ShowCrops();
    void ShowCropCards();
    std::string FeeText() const;
    Task<> GetAllMills();
    void SetMillsData(const AvailableMills& offered);
    void ShowReview();
    Task<> RequestGrinding();

    std::vector<Ref<GameObject>> grindPanels;  ///< one for each page
    Needed<Toggle> tabNewGrindButton, tabActiveGrindButton;

    Needed<CardList> grindingRows;
    Needed<RetryStrip> grindingsNote;
    Needed<Button> newGrindBtn;
    Needed<GameObject> grindingsLoader;

    Needed<CardList> cropCards;
    Needed<Text> cropHeader, minimumLabel;
    Needed<GrindingQuantity> quantity;
    Needed<Button> proceedBtn;

    Needed<Text> millFeeTxt, millsTitle;
    Needed<CardList> millRows;
    Needed<RetryStrip> millsNote;
    Needed<GameObject> millsLoader;

    Needed<Image> reviewImg;
    Needed<Text> reviewCropTxt, reviewFeeTxt, reviewTimeTxt, reviewMillTxt;
    Needed<Button> confirmGrind;
    std::vector<Ref<Button>> backBtns;  ///< the first leads back to the crops, the second to the mills

    Page currentPanel = Page::Grindings;
    std::string selectedCropId;
    MillOffer selectedMill;
    Latest orderLists{*this}, millLists{*this};
    CallId reload;
};

}  // namespace harvale
