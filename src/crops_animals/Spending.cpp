#include "crops_animals/Spending.h"

#include "core/ports/ShownFarm.h"
#include "farm/avatar/AvatarTask.h"
#include "session/AllAssetsData.h"

namespace harvale {

namespace {

Decimal Reserved(std::string_view assetId) {
    return AvatarTask::exists() ? AvatarTask::instance()->GetLockedEssentialBalForTask(assetId) : Decimal();
}

}  // namespace

bool CanSpend(std::string_view assetId, Decimal amount) {
    return AllAssetsData::instance()->HasEnough(assetId, amount + Reserved(assetId));
}

double SpendableAmount(std::string_view assetId) {
    return (Decimal(AllAssetsData::instance()->GetAvailableBal(assetId)) - Reserved(assetId)).ToDouble();
}

HeldAmount::HeldAmount(const std::string& assetId, double amount)
    : assetId(assetId),
      amount(amount),
      locked(shownFarm == FarmType::ROSE_FARM ? 0 : amount),
      isCurrent(std::make_shared<bool>(true)) {
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    catalogue->IncrementAssetBalance(assetId, -amount, locked);
    const auto isHeld = [mark = std::weak_ptr(isCurrent)] { return !mark.expired(); };
    catalogue->onBalanceTold.AddWhile(isHeld, [own = isCurrent.get(), assetId](const std::string& set) {
        if (set == assetId) *own = false;
    });
    catalogue->onBuilt.AddWhile(isHeld, [own = isCurrent.get()] { *own = false; });
}

void HeldAmount::GiveBack() const {
    if (!std::exchange(*isCurrent, false) || !AllAssetsData::exists()) return;
    AllAssetsData::instance()->IncrementAssetBalance(assetId, amount, -locked);
}

}  // namespace harvale
