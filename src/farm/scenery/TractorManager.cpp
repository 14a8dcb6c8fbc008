#include "farm/scenery/TractorManager.h"

#include "core/ports/ShownFarm.h"
#include "server/records/Farm.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/FarmInit.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

bool HasVisitedFarmTractor() {
    const Shared<FarmDetails> farm = FarmInit::coPlayerFarmDetails;
    if (!farm) return false;
    const AssetAccount* account = FindBy(farm->accounts, &AssetAccount::asset, AssetIds::TRACTOR);
    return account && account->balance >= 1;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(TractorManager, Component, tractorObj)

void TractorManager::OnStart() {
    CheckTractor();
    Listen(AllAssetsData::instance()->onBalanceSet, [this](const std::string& assetId) {
        if (assetId == AssetIds::TRACTOR) CheckTractor();
    });
}

void TractorManager::CheckTractor() {
    tractorObj->SetActive(IsTractorAvailable());
}

bool TractorManager::IsTractorAvailable() {
    if (shownFarm == FarmType::ROSE_FARM) return true;
    if (shownFarm == FarmType::COPLAYER_FARM) return HasVisitedFarmTractor();
    return AllAssetsData::instance()->GetAvailableBal(AssetIds::TRACTOR) > 0;
}

}  // namespace harvale
