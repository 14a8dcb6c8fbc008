#include "farm/scenery/TractorManager.h"

#include "core/ports/ShownFarm.h"
#include "engine/text/Text.h"
#include "server/records/Farm.h"
#include "server/records/FarmDetails.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/FarmInit.h"

namespace harvale {
namespace {

/// Ignores upper and lower case: servers may write the tractor's id differently.
bool IsTractor(std::string_view assetId) {
    return EqualsIgnoreCase(assetId, AssetIds::TRACTOR);
}

bool HasVisitedFarmTractor() {
    const Shared<FarmDetails> farm = FarmInit::coPlayerFarmDetails;
    if (!farm) return false;
    return std::any_of(farm->accounts.begin(), farm->accounts.end(),
                       [](const AssetAccount& account) { return IsTractor(account.asset) && account.balance >= 1; });
}

}  // namespace

HARVALE_DEFINE_COMPONENT(TractorManager, Component, tractorObj)

void TractorManager::OnStart() {
    CheckTractor();
    Listen(AllAssetsData::instance()->onBalanceSet, [this](const std::string& assetId) {
        if (IsTractor(assetId)) CheckTractor();
    });
}

void TractorManager::CheckTractor() {
    tractorObj->SetActive(IsTractorAvailable());
}

bool TractorManager::IsTractorAvailable() {
    if (shownFarm == FarmType::ROSE_FARM) return true;
    if (shownFarm == FarmType::COPLAYER_FARM) return HasVisitedFarmTractor();
    const Shared<AssetDetails> tractor = AllAssetsData::instance()->GetAssetDetails(AssetIds::TRACTOR);
    return tractor && tractor->availableBalance > 0;
}

}  // namespace harvale
