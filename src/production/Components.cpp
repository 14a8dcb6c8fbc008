#include "production/Components.h"

#include "core/PanelRegistry.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Producers.h"
#include "core/ports/ShownFarm.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/ObjectMenu.h"
#include "farm/placing/TapActions.h"
#include "production/crafting/CraftingPanelUi.h"
#include "production/mill/ActiveGrindingRow.h"
#include "production/mill/FeedMillAnim.h"
#include "production/mill/FruitRowData.h"
#include "production/mill/GrindingMillRow.h"
#include "production/mill/MillPowerWatch.h"
#include "production/mill/NewGrindingManager.h"
#include "production/mill/NewUserMillOnboarding.h"
#include "production/older/GrindingCropCard.h"
#include "production/older/GrindingManager.h"
#include "production/older/GrindingMillItem.h"
#include "production/older/GrindingOrderRow.h"
#include "production/producers/ExtractPanelOnAsset.h"
#include "production/producers/StorageStructManager.h"
#include "production/scenery/DecorLightsAnim.h"
#include "production/scenery/EventTheme.h"
#include "production/scenery/Stands.h"
#include "session/DetailsOf.h"

namespace harvale {
namespace {

void OpenProducer(GameObject& tapped) {
    const Ref<StorageStructure> structure = tapped.GetComponent<StorageStructure>();
    if (structure && shownFarm != FarmType::COPLAYER_FARM) ExtractPanelOnAsset::instance()->Open(structure);
}

/// Removes the tile "back to barn" when the building has no unit, and blocks the tile until the water or power there is
/// collected.
void OfferUnits(DragRotHandler& tapped, ObjectMenu& menu) {
    const Ref<StorageStructure> structure = tapped.GetComponent<StorageStructure>();
    const auto back = menu.tiles.find(MenuTile::BackToBarn);
    if (!structure || back == menu.tiles.end()) return;
    if (structure->GetDeployedCount() <= 0) {
        menu.tiles.erase(back);
    } else if (structure->GetCollectedAmount() > 0) {
        const std::string produce = DetailsOf(structure->GetStorageCollect()->storage.produceAsset)->name;
        back->second.whyNot =
            fmt::format("Collect {} from your \n {} to send it back", produce, structure->Info().name);
    }
}

bool HasUnitsToCollect(const GameObject& producer) {
    const Ref<StorageStructure> structure = producer.GetComponent<StorageStructure>();
    return structure && structure->GetCollectedAmount() > 0;
}

}  // namespace

void RegisterProductionComponents() {
    RegisterComponents<UnitsView, FeedMillAnim>();
    RegisterComponents<ActiveGrindingRow, ActiveGrindings, FruitRowData, GrindingMillRow, MillPowerWatch,
                       NewGrindingManager, NewUserMillOnboarding>();
    RegisterComponents<GrindingCropCard, GrindingManager, GrindingMillItem, GrindingOrderRow, GrindingQuantity>();
    RegisterComponents<CraftingPanelUi, CraftingRecipeAssetCard, CraftingRecipeUi>();
    RegisterComponents<Stand, BiomeHome, ChatGroupStand, SocialStand, XmasTreeStand>();
    RegisterComponents<DecorLightsAnim, EventTheme>();
    RegisterComponents<ExtractPanelOnAsset, ProducerAnim, StorageStructManager, StorageStructure>();
}

void ConnectProduction() {
    tapActions->Add(AssetType::storageStructure, OpenProducer);
    tapActions->Add(AssetType::Mill, [](GameObject&) { PanelRegistry::Open(PanelNames::FEED_MILL); });
    tapActions->Add(AssetType::Kitchen, [](GameObject&) { CraftingPanelUi::instance()->Open(); });
    menuOffers->Add(OfferUnits);
    producersPort.hasUnitsToCollect = HasUnitsToCollect;
    producersPort.addUnit = StorageStructManager::DeployStructure;
    producersPort.takeUnitBack = StorageStructManager::RemoveStructure;
}

}  // namespace harvale
