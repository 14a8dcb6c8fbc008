#include "production/mill/FeedMillAnim.h"

#include <algorithm>
#include <cmath>

#include "core/ImageLoadHelper.h"
#include "core/constants/StoredSettingsConst.h"
#include "core/ports/ShownFarm.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/world/MeshView.h"
#include "server/HV_Requests.h"
#include "server/records/AvailableMills.h"
#include "server/records/FarmDetails.h"
#include "server/records/Mills.h"
#include "session/AllAssetsData.h"
#include "session/AssetIds.h"
#include "session/FarmInit.h"
#include "session/KeyedList.h"

namespace harvale {
namespace {

/// A door this close to its goal counts as open or closed.
constexpr float doorThreshold = 0.1F;

/// Limits the number to 999, as the sign has room for three digits.
int CountOnSign(double mills) {
    return int(std::clamp(mills, 0.0, 999.0));
}

int CountVisited() {
    const Shared<FarmDetails> visited = FarmInit::coPlayerFarmDetails;
    const AssetAccount* mills =
        visited ? FindBy(visited->accounts, &AssetAccount::asset, AssetIds::FEED_MILL) : nullptr;
    return mills ? CountOnSign(std::trunc(mills->balance) + std::trunc(mills->locked)) : 0;
}

/// Counts the player's mills that are at work, in the list of mills on offer.
Task<int> CountBusy() {
    const auto reply = co_await HV_Requests::instance()->GetAvailableMills();
    if (!reply.success || !reply.result) co_return 0;
    const int player = Services::Settings().GetInteger(StoredSettingsConst::PLAYER_ID);
    const std::vector<Mill>& mills = reply.result->mills;
    co_return int(std::count_if(mills.begin(), mills.end(), [player](const Mill& mill) {
        return mill.millOwnerId == player && mill.waitingTime > 0;
    }));
}

Task<int> CountMills() {
    if (shownFarm == FarmType::COPLAYER_FARM) co_return CountVisited();
    if (shownFarm == FarmType::ROSE_FARM) co_return 0;
    const Ref<AllAssetsData> catalogue = AllAssetsData::instance();
    const int free = CountOnSign(catalogue->GetAvailableBal(AssetIds::FEED_MILL));
    if (catalogue->GetLockedBal(AssetIds::FEED_MILL) < 1) co_return free;
    const int busy = co_await CountBusy();
    co_return free + busy;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(FeedMillAnim, UnitsView, feedBoxObject, fruits, conveyerDoorsOpenSpeed,
                         conveyerDoorsOpenUpDist, conveyerDoorsOpenUptimeInterval, feedBoxSpeed, feedBoxInitInterval)

void FeedMillAnim::OnStart() {
    UnitsView::OnStart();
    for (int number = 1; const Ref<GameObject> point = working->FindDescendant("path" + std::to_string(number));
         ++number)
        feedBoxPathPoints.push_back(point->transform.Position());
    for (const auto& [door, name] : {std::pair(&doorIn, "doorIn"), {&doorOut, "doorOut"}}) {
        door->door = working->FindDescendant(name);
        door->closed = door->door->transform.LocalPosition();
        door->door->GetComponent<MeshView>()->standsStill = false;  // or its first movement redraws the whole farm
    }
    Run(SetUp());
}

Task<> FeedMillAnim::SetUp() {
    const int count = co_await CountMills();
    if (!HasObject()) co_return;
    ShowUnits(count);
    if (count > 0) StartGrindingAnim();
}

void FeedMillAnim::StartGrindingAnim() {
    SetWorking(true);
    fruits->SetPicture(ImageLoadHelper::GetSprite("model:carrot"));
    fruits->Play();
    StartRoutine(SendBoxes());
}

// --- Doors -----------------------------------------------------------------------------------------------------------

void FeedMillAnim::OnFrame() {
    Move(doorIn);
    Move(doorOut);
}

/// Moves a door a step up or down. It rests after each way, so that the box has time to pass.
void FeedMillAnim::Move(Door& door) {
    if (!door.isMoving || Clock::Get().GameSeconds() <= door.restsUntil) return;
    const Vec3 open = door.closed + Vec3(0, conveyerDoorsOpenUpDist, 0);
    const Vec3 goal = isconveyerDoorMovUp ? open : door.closed;
    Transform& place = door.door->transform;
    place.SetLocalPosition(Lerp(place.LocalPosition(), goal, conveyerDoorsOpenSpeed * Clock::Get().FrameSeconds()));
    if (glm::distance(place.LocalPosition(), goal) > doorThreshold) return;
    door.isMoving = isconveyerDoorMovUp;
    isconveyerDoorMovUp = !isconveyerDoorMovUp;
    door.restsUntil = Clock::Get().GameSeconds() + conveyerDoorsOpenUptimeInterval;
}

// --- Boxes of feed ---------------------------------------------------------------------------------------------------

Routine FeedMillAnim::SendBoxes() {
    co_await Seconds(feedBoxInitInterval);
    while (isWorking && !feedBoxPathPoints.empty()) {
        const Ref<GameObject> box =
            GameObject::Clone(*feedBoxObject, feedBoxPathPoints.front(), {1, 0, 0, 0}, object());
        box->SetActive(true);
        doorIn.isMoving = true;
        StartRoutine(Travel(box));
        co_await Seconds(feedBoxInitInterval);
    }
}

/// The second door opens for the last part of the way.
Routine FeedMillAnim::Travel(Ref<GameObject> box) {
    for (size_t next = 1; next < feedBoxPathPoints.size(); ++next) {
        const Vec3 goal = feedBoxPathPoints[next];
        box->transform.SetRotation(LookRotation(Normalized(goal - box->transform.Position())));
        while (!SamePlace(box->transform.Position(), goal)) {
            box->transform.SetPosition(
                MoveTowards(box->transform.Position(), goal, feedBoxSpeed * Clock::Get().FrameSeconds()));
            co_await NextFrame();
        }
        if (next + 2 == feedBoxPathPoints.size()) doorOut.isMoving = true;
    }
    GameObject::Destroy(box);
}

}  // namespace harvale
