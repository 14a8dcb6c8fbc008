#include "crops_animals/sheds/ShedPanel.h"

#include "engine/text/Numbers.h"
#include "engine/ui/ScrollView.h"
#include "farm/scene/GameManager.h"
#include "session/AllAssetsData.h"
#include "session/AssetCard.h"
#include "session/AssetIds.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(ShedPanel, Component, (Close), shed_id, shed_name, scrollView, shedName, shedMsg)

namespace {

void ShowHealth(GameObject& row, float health) {
    row.FindDescendant("HealthBar")->GetComponent<Image>()->SetFillAmount(health / 100);
    row.FindDescendant("AssetHealth")->GetComponent<Text>()->SetText(NumberText(health) + "%");
}

}  // namespace

void ShedPanel::OnEnable() {
    GameManager::instance()->isPanelEnabled = true;
    shedName->SetText(shed_name);
    ShowAnimals();
}

void ShedPanel::OnDisable() {
    if (GameManager::exists()) GameManager::instance()->isPanelEnabled = false;
}

/// Leaves out animals that stand on the farm.
void ShedPanel::ShowAnimals() {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    std::vector<Shared<AssetDetails>> animals;
    for (const AssetInfo& kind : catalogue->GetAssetsDataInShed(shed_id)) {
        const Shared<AssetDetails> animal = catalogue->GetAssetDetails(kind.id);
        if (animal && animal->totalBalance >= 1 && animal->deployedCount == 0) animals.push_back(animal);
    }
    scrollView->Show<AssetCard>(animals, [&](AssetCard& row, const Shared<AssetDetails>& animal) {
        row.Show(*animal);
        row.ShowCount(fmt::format("x {}", int64_t(animal->totalBalance)));
        ShowHealth(row.object(), catalogue->GetAssetHealth(animal->id));
    });
    scrollView->GetComponent<ScrollView>()->ScrollToTop();
    shedMsg->object().SetActive(animals.empty());
    shedMsg->SetText(shed_id == AssetIds::SUPER_HERO_SHED_ID ? "There are no Superheros in your shed"
                                                             : "No animals in your shed");
}

}  // namespace harvale
