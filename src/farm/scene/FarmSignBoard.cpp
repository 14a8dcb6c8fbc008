#include "farm/scene/FarmSignBoard.h"

#include "core/ports/ShownFarm.h"
#include "server/records/Account.h"
#include "server/records/Farm.h"
#include "server/records/FarmDetails.h"
#include "session/FarmInit.h"
#include "session/LoadGameData.h"
#include "session/SessionEvents.h"

namespace harvale {
namespace {

std::string NameOfVisitedFarm() {
    const Shared<FarmDetails> visited = FarmInit::coPlayerFarmDetails;
    if (!visited) return "";
    return visited->farm.name.empty() ? visited->player.firstName : visited->farm.name;
}

std::string NameOfOwnFarm() {
    if (!LoadGameData::exists()) return "";  // this scene is about to give way to the loading page
    const Ref<LoadGameData> loader = LoadGameData::instance();
    const Shared<Farm> farm = loader->GetFarm();
    if (farm && !farm->name.empty()) return farm->name;
    const Shared<UserProfile> player = loader->GetUserProfile();
    return player && !player->profiles.empty() ? player->profiles[0].first_name : "";
}

std::string NameOfShownFarm() {
    if (shownFarm == FarmType::ROSE_FARM) return "Rose Farm";
    return shownFarm == FarmType::COPLAYER_FARM ? NameOfVisitedFarm() : NameOfOwnFarm();
}

}  // namespace

HARVALE_DEFINE_COMPONENT(FarmSignBoard, Component, farmNameTxt, largestInTwoLines)

void FarmSignBoard::OnStart() {
    SetupFarmSignBoard();
    Listen(*onFarmSet, [this] { SetupFarmSignBoard(); });
}

void FarmSignBoard::SetupFarmSignBoard() {
    const std::string name = NameOfShownFarm();
    if (name.empty()) return;
    farmNameTxt->SetText(name);
    if (largestInTwoLines == 0) return;
    farmNameTxt->size = 0;
    const float lines = farmNameTxt->PreferredSize(0).x / farmNameTxt->rect().Width();
    if (lines > 1) farmNameTxt->size = largestInTwoLines * std::min(1.0F, 2 / lines);
}

}  // namespace harvale
