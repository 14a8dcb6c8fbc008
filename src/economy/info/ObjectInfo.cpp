#include "economy/info/ObjectInfo.h"

#include <fmt/format.h>

#include "core/PriceText.h"
#include "core/constants/InfoNotesConst.h"
#include "crops_animals/crops/Crop.h"
#include "crops_animals/sheds/AnimalShelter.h"
#include "engine/text/Numbers.h"
#include "engine/text/Text.h"
#include "production/producers/CollectCost.h"
#include "production/producers/StorageStructure.h"
#include "server/records/Conversion.h"
#include "server/records/LaunchData.h"
#include "server/records/Market.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/DetailsOf.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {
namespace {

template <class... Args>
std::string Note(const char* text, const Args&... args) {
    return fmt::format(fmt::runtime(text), args...);
}

/// What one harvest gives, and how long it takes.
Fact HarvestFact(const CropRule& rule, const std::string& label, int amount) {
    constexpr float secondsOfHour = 3600;
    return {DetailsOf(rule.produce)->image, label,
            fmt::format("{} in {}H", amount, NumberText(float(rule.growSeconds) / secondsOfHour))};
}

std::vector<Fact> FactsOfLand(const std::string& landId) {
    constexpr std::pair<const char*, const char*> seeds[] = {
        {AssetIds::CORN_SEEDS, "Corn"}, {AssetIds::CARROT_SEEDS, "Carrot"}, {AssetIds::CORN_SEEDS_T, "Corn"}};
    std::vector<Fact> facts;
    for (const auto& [seedId, label] : seeds) {
        const Maybe<CropRule> rule = FindCropRule(landId, seedId);
        if (rule && CanGrowOn(landId, seedId))
            facts.push_back(HarvestFact(*rule, label, HarvestOf(landId, seedId).count));
    }
    return facts;
}

std::vector<Fact> FactsOfTree(const std::string& treeId) {
    const Maybe<CropRule> rule = FindCropRule(treeId, "");
    if (!rule) return {};
    return {HarvestFact(*rule, DetailsOf(rule->produce)->name, rule->amount)};
}

// --- Producers -------------------------------------------------------------------------------------------------------

std::vector<Fact> FactsOfProducer(const Storage& rule) {
    const Shared<AssetDetails> produce = DetailsOf(rule.produceAsset);
    return {{produce->image, produce->name,
             fmt::format("{} {}/{}hrs", rule.produceQty, produce->name, rule.produceTime / 60)},
            {produce->image, "Capacity", fmt::format("{} {}", rule.capacity, produce->name)}};
}

std::string NotesOfProducer(const Storage& rule, const std::string& name) {
    const std::string notes = Note(InfoNotesConst::STORAGENOTES, name);
    const Maybe<CollectCost> cost = CollectCost::Of(rule.srcAsset, 1);
    if (!cost) return notes;
    return notes + Note(InfoNotesConst::POWER_USAGE_NOTES, name, NumberText(cost->amount),
                        DetailsOf(cost->assetId)->name, 1, DetailsOf(rule.produceAsset)->name);
}

}  // namespace

ObjectInfo::Kind ObjectInfo::KindOf(const GameObject& object) {
    if (const Ref<Crop> crop = object.GetComponent<Crop>()) return crop->isTree ? Kind::Tree : Kind::Land;
    if (object.GetComponent<StorageStructure>()) return Kind::Producer;
    const Ref<AnimalShelter> shed = object.GetComponent<AnimalShelter>();
    if (!shed) return Kind::None;
    return shed->shelterId == AssetIds::SUPER_HERO_SHED_ID ? Kind::House : Kind::Shed;
}

ObjectInfo ObjectInfo::Of(const GameObject& object) {
    const AssetInfo& info = object.GetComponent<PlacedAsset>()->info;
    const Shared<AssetDetails> asset = info.id.empty() ? nullptr : AllAssetsData::instance()->GetAssetDetails(info.id);
    const Web_view_urls& pages = AllAssetsData::instance()->launchData->settings.web_View_Urls;
    ObjectInfo about{.kind = KindOf(object), .title = asset ? asset->name : info.name};
    if (about.kind == Kind::Land) about.facts = FactsOfLand(info.id);
    if (about.kind == Kind::Tree) about.facts = FactsOfTree(info.id);
    if (about.kind == Kind::Shed) {
        about.title = "Animal Feeding and health";
        about.notes =
            Note(InfoNotesConst::ANIMAL_SHED_NOTES, InfoNotesConst::OPEN_MININGPANEL_THROUGHLINK, pages.aboutAnimals);
    }
    if (about.kind == Kind::House) {
        about.title = "Superhero health And Feeding";
        about.notes = Note(InfoNotesConst::SH_HOUSE_NOTES, InfoNotesConst::OPEN_MININGPANEL_THROUGHLINK, pages.shHouse);
    }
    const Maybe<Storage> rule = AllAssetsData::instance()->GetStorageById(info.id);
    if (about.kind == Kind::Producer && rule) {
        about.facts = FactsOfProducer(*rule);
        about.notes = NotesOfProducer(*rule, about.title);
    }
    return about;
}

// --- Prices ----------------------------------------------------------------------------------------------------------

InfoPrice InfoPrice::Of(const AssetDetails& asset) {
    const Ref<LoadGameData> loader = LoadGameData::instance();
    if (asset.isAvailableInMarket) return {PriceText(asset.price, asset.currency), asset.priceChangePercentage};
    if (const GcAsset* converted = FindBy(*loader->GetGcAssets(), &GcAsset::asset_id, asset.id)) {
        return {NumberText(converted->total_hvx_val) + " HVX"};
    }
    if (const StoreAsset* sold = FindBy(*loader->GetStoreAssets(), &StoreAsset::id, asset.id)) {
        return {NumberText(sold->price) + " " + (sold->currency.empty() ? "TRX" : ToUpper(sold->currency))};
    }
    return {NumberText(asset.price) + " TRX"};
}

}  // namespace harvale
