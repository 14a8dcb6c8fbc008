#include "crops_animals/weeds/WeedsController.h"

#include <algorithm>
#include <sstream>

#include "analytics/AnalyticsManager.h"
#include "core/PopupPanel.h"
#include "engine/base/Log.h"
#include "engine/text/Numbers.h"
#include "farm/scene/TemplatePaths.h"
#include "hud/Lobby.h"
#include "hud/tours/Tours.h"
#include "server/HV_Requests.h"
#include "server/records/Storages.h"

namespace harvale {
namespace {

void TellThatNoSpaceIsFree() {
    PopupPanel::instance()->SetMessage("Oops, no free space available on your farm right now!",
                                       PopupMessageType::WARNING);
}

}  // namespace

HARVALE_DEFINE_COMPONENT(WeedsController, Component)

void WeedsController::OnStart() {
    if (Lobby::exists()) Listen(Lobby::instance()->onGoneToFarm, [this] { InitOnboarding(); });
}

void WeedsController::InitOnboarding() {
    if (activeWeedsCount > 0) Tours::Open("WeedRemovalOnboarding");
}

void WeedsController::OnWeedCleared(int placementId) {
    AnalyticsManager::WeedClearEvent(placementId, --activeWeedsCount);
}

Task<> WeedsController::InitialiseWeeds() {
    const auto reply = co_await HV_Requests::instance()->GetWeedPlacementData();
    if (!reply.success || !reply.result) {
        Log::Warning("{}", reply.statusMessage);
        co_return;
    }
    if (HasObject()) UpdateWeedsPositions(GetPlacementIds(reply.result->weedsPlacedIds));
}

Task<bool> WeedsController::HasGone(int placementId) {
    const auto reply = co_await HV_Requests::instance()->GetWeedPlacementData();
    if (!reply.success || !reply.result) co_return false;
    const std::vector<int> left = GetPlacementIds(reply.result->weedsPlacedIds);
    co_return std::find(left.begin(), left.end(), placementId) == left.end();
}

std::vector<int> WeedsController::GetPlacementIds(const std::string& text) {
    std::vector<int> ids;
    std::istringstream pieces(text);
    for (std::string piece; std::getline(pieces, piece, ',');) {
        if (const std::optional<int> id = ParseWhole(piece)) ids.push_back(*id);
    }
    return ids;
}

void WeedsController::UpdateWeedsPositions(const std::vector<int>& placementIds) {
    for (const Ref<Weed>& weed : allWeeds) {
        if (weed) GameObject::Destroy(Ref<GameObject>(weed->object()));
    }
    allWeeds.clear();
    activeWeedsCount = int(placementIds.size());
    std::vector<GameObject*> spots;
    for (const GameObject* bed : object().children()) {
        spots.insert(spots.end(), bed->children().begin(), bed->children().end());
    }
    std::vector<bool> isTaken(spots.size());
    for (const int id : placementIds) {
        if (id < 1 || size_t(id) > spots.size()) continue;
        if (isTaken[size_t(id) - 1])
            TellThatNoSpaceIsFree();
        else
            InitWeed(id, *spots[size_t(id) - 1]);
        isTaken[size_t(id) - 1] = true;
    }
}

void WeedsController::InitWeed(int placementId, GameObject& spot) {
    const Ref<GameObject> original = TemplatePaths::instance()->GetTemplateObject("weed", false);
    const Ref<GameObject> placed = GameObject::Clone(*original, Ref<GameObject>(spot));
    const Ref<Weed> weed = placed->GetComponent<Weed>();
    weed->placementID = placementId;
    allWeeds.push_back(weed);
}

}  // namespace harvale
