#pragma once
/// The kitchen: energy and breed feed are crafted from what the farm gives. The player picks one of the two, then its
/// ingredients and how much.

#include "core/Latest.h"
#include "core/Panel.h"
#include "core/widgets/Amount.h"
#include "core/widgets/RetryStrip.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "production/crafting/CraftingRecipeUi.h"
#include "server/Maybe.h"

namespace harvale {

class CraftingPanelUi : public SingletonMono<CraftingPanelUi, Panel> {
    HARVALE_COMPONENT(CraftingPanelUi)
public:
    static constexpr int ENERGY_MIN_CRAFT_QTY = 10, BREED_FEED_MIN_CRAFT_QTY = 1;

protected:
    void OnStart() override;
    void OnOpened() override;
    void OnClosing() override { crafting.Drop(); }

private:
    /// What the kitchen makes (CraftingPanelUi.cpp).
    struct Product;
    static const Product energy, breedFeed;

    Task<> LoadEnergyRecipe();
    void ShowSelection();
    void ShowPane();
    void ShowProducts();  ///< with the amounts that the player has
    void Choose(const Product& product);
    void OpenCraft();
    void ShowRecipe();

    void OnCraftQtyChange();
    void ShowUsedUp();
    Task<> StartCraft();

    void OpenPopup(const std::string& titleMsg, const std::string& descriptionMsg);
    void ShowInfo();

    Needed<Text> title;
    Needed<GameObject> headIcon;
    Needed<Button> backBtn, infoBtn;

    Needed<GameObject> selectionPage;
    Needed<Toggle> energyToggle, breedFeedToggle;

    Needed<GameObject> craftPage, loader;
    Needed<CraftingRecipeUi> craftExtractsPage;
    Needed<GameObject> groups;         // the groups of ingredients
    Needed<RetryStrip> recipeMissing;  // in place of `groups` when the recipe could not be loaded
    Needed<Text> amountTitle, amountHint;
    Needed<Amount> amount;

    Needed<Image> craftImg;
    Needed<Text> craftName, craftCount;
    Needed<GameObject> craftFacts;
    Needed<Text> craftAbout;
    Needed<CardList> usedUpLines;
    Needed<Button> startBtn, craftBtn;  // one for each page

    Needed<Panel> messagePopup, infoPanel;
    Needed<Text> messageTitle, messageDescription;
    Needed<Button> buyBtn;
    Needed<Text> infoTitle, infoDescription;

    Latest crafting{*this};
    const Product* selected = &energy;
    Maybe<CraftConfig> energyConfig;
    bool isLoadingRecipe = false;
};

}  // namespace harvale
