#include "hud/tours/AssetConsumptionOnboarding.h"

#include "core/constants/StoredSettingsConst.h"
#include "hud/Lobby.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(AssetConsumptionOnboarding, Hint, onboardTooltip, dialogueText)

namespace {

using Key = StoredSettingsConst;

constexpr const char* storagePowerText = "Power is required to collect water";
constexpr const char* storageGreaseText = "Grease is required to collect power";
constexpr const char* millPowerText = "Power is required to grind crops";

}  // namespace

void AssetConsumptionOnboarding::IsPowerConsumptionOnboarding(AssetType type) {
    if (type == AssetType::Mill) OpenWith(Key::MILLOWNER_POWERCONSUMPTION_ONBOARDING, millPowerText);
    if (type == AssetType::storageStructure) OpenWith(Key::STORAGE_POWERCONSUMPTION_ONBOARDING, storagePowerText);
}

void AssetConsumptionOnboarding::IsGreaseConsumptionOnboarding(AssetType type) {
    if (type == AssetType::storageStructure) OpenWith(Key::STORAGE_GREASECONSUMPTION_ONBOARDING, storageGreaseText);
}

void AssetConsumptionOnboarding::OpenWith(const char* flag, const char* text) {
    if (IsInProgress() || Lobby::IsInLobby()) return;
    storedFlag = flag;
    if (!IsDue()) return;
    dialogueText->SetText(text);
    Open();
    Remember();
}

}  // namespace harvale
