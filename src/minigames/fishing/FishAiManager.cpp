#include "minigames/fishing/FishAiManager.h"

#include "core/HV_Core.h"
#include "engine/base/Random.h"
#include "engine/scene/SceneFile.h"
#include "engine/world/Collider.h"
#include "engine/world/ModelView.h"
#include "engine/world/WorldKit.h"
#include "minigames/fishing/FishAi.h"
#include "minigames/fishing/FishingSceneConst.h"
#include "session/KeyedList.h"
#include "session/LoadGameData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FishAiManager, Component, fishObjectHolder, nonPlayableFishObjectHolder, level1FishWay,
                         level2FishWay, level3FishWay, nonPlayableFishWay, fishesAi)

namespace {

constexpr int decorativeFish = 10, decorativeKinds = 7;

/// Minimum depth of a fish's collider in local units: the player sees the lake from the side and can't aim in depth.
constexpr float bitingDepth = 1.5F;

/// Bounds of the swimming fish. Those of `Model::whole` don't fit: its parts are turned for pictures.
Bounds BodyOf(const Model& model) {
    Bounds body = model.body->Box();
    for (const ModelPart& part : model.parts) {
        if (!part.mesh) continue;
        body.Add(part.pivot + part.mesh->Box().min);
        body.Add(part.pivot + part.mesh->Box().max);
    }
    return body;
}

/// Fits the collider, which the hook must touch, to the fish's body.
void FitCollider(const Ref<BoxCollider>& collider, const Bounds& body, Vec3 mouth) {
    if (!collider) return;
    const Vec3 size = body.Size();
    collider->SetBox(body.Center() - mouth, {std::max(size.x, bitingDepth), size.y, size.z});
}

/// Makes a fish with its mouth at the object's origin, because it bites and hangs by the mouth. Null when the model is
/// missing.
Ref<FishAi> MakeFish(const char* fishTemplate, const std::string& modelName, const Ref<GameObject>& holder) {
    const std::shared_ptr<const Model> model = WorldKit::Models().Find(modelName);
    const Ref<GameObject> fish = model ? SceneFile::Make(fishTemplate, holder) : nullptr;
    if (!fish) return {};
    const ModelPart* mark = model->FindPart("mouth");
    const Vec3 mouth = mark ? mark->pivot : Vec3(0);
    const Ref<ModelView> view = fish->GetComponentInChildren<ModelView>();
    view->SetModel(modelName);
    view->transform().SetLocalPosition(-mouth);
    FitCollider(fish->GetComponent<BoxCollider>(), BodyOf(*model), mouth);
    return fish->AddComponent<FishAi>();
}

}  // namespace

void FishAiManager::OnStart() {
    LoadFishesData("");
}

void FishAiManager::LoadFishesData(std::string_view gameType) {
    const Shared<LaunchData> launch = LoadGameData::exists() ? LoadGameData::instance()->GetLaunchData() : nullptr;
    if (!launch) return;
    const bool isBait = gameType == FishingSceneConst::BAIT_FISHING_MODE;
    fishesData = isBait ? launch->fishConfig_bait : launch->fishConfig_speed;
    fishesLevelData = isBait ? launch->fishLevelConfig_bait : launch->fishLevelConfig_speed;
    RestartRoutine(spawning, SpawnFishes());
    SpawnDecorativeFishes();
}

Routine FishAiManager::SpawnFishes() {
    fishesAi.clear();
    HV_Core::DestroyAllChildren(*fishObjectHolder);
    co_await NextFrame();
    for (const FishData& kind : fishesData) {
        for (int i = 0; i < kind.maxCount; ++i) {
            const Ref<FishAi> fish =
                MakeFish(FishingSceneConst::fishesPrefabPath, fmt::format("fish{:02}", kind.id), fishObjectHolder);
            if (fish) fish->SetFishData(kind.id, kind.name, kind.level, kind.imageUrl, GetFishWayTransform(kind.level));
        }
    }
    co_await NextFrame();
    fishesAi = fishObjectHolder->GetComponentsInChildren<FishAi>();
}

void FishAiManager::SpawnDecorativeFishes() {
    HV_Core::DestroyAllChildren(*nonPlayableFishObjectHolder);
    for (int i = 0; i < decorativeFish; ++i) {
        const int kind = Random::Shared().Range(1, decorativeKinds + 1);
        const Ref<FishAi> fish = MakeFish(FishingSceneConst::nonPlayableFishesPrefabPath,
                                          fmt::format("decorFish{}", kind), nonPlayableFishObjectHolder);
        if (fish) fish->SetFishData(0, "", 0, "", nonPlayableFishWay);
    }
}

// --- Kinds and levels ------------------------------------------------------------------------------------------------

const FishData* FishAiManager::GetFishData(int fishId) const {
    return FindBy(fishesData, &FishData::id, fishId);
}

int FishAiManager::GetFishLevel(int fishId) const {
    const FishData* kind = GetFishData(fishId);
    return kind ? kind->level : 0;
}

std::string FishAiManager::GetFishImageUrl(int fishId) const {
    const FishData* kind = GetFishData(fishId);
    return kind ? kind->imageUrl : "";
}

const FishLevelData* FishAiManager::GetFishLevelData(int fishLevel) const {
    return FindBy(fishesLevelData, &FishLevelData::level, fishLevel);
}

int FishAiManager::GetFishPoints(int fishLevel) const {
    const FishLevelData* rule = GetFishLevelData(fishLevel);
    return rule ? rule->points : 0;
}

float FishAiManager::GetFishMinSpeed(int fishLevel) const {
    const FishLevelData* rule = GetFishLevelData(fishLevel);
    return rule ? rule->minSpeed : NON_PLAYABLE_MIN_SPEED;
}

float FishAiManager::GetFishMaxSpeed(int fishLevel) const {
    const FishLevelData* rule = GetFishLevelData(fishLevel);
    return rule ? rule->maxSpeed : NON_PLAYABLE_MAX_SPEED;
}

Ref<GameObject> FishAiManager::GetFishWayTransform(int fishLevel) const {
    return fishLevel == 3 ? level3FishWay : fishLevel == 2 ? level2FishWay : level1FishWay;
}

// --- Single fish -----------------------------------------------------------------------------------------------------

Ref<FishAi> FishAiManager::Find(int fishId, int fishObjId) const {
    for (const Ref<FishAi>& fish : fishesAi) {
        if (fish && fish->GetFishId() == fishId && fish->GetObjectInstanceId() == fishObjId) return fish;
    }
    return {};
}

bool FishAiManager::GetIsFishCaught(int fishId, int fishObjId) const {
    const Ref<FishAi> fish = Find(fishId, fishObjId);
    return fish && fish->GetIsCaught();
}

void FishAiManager::SetFishCaught(int fishId, int fishObjId) {
    if (const Ref<FishAi> fish = Find(fishId, fishObjId)) fish->SetCaught();
}

void FishAiManager::SetGrabbingPoint(int fishId, int fishObjId, Ref<GameObject> point) {
    if (const Ref<FishAi> fish = Find(fishId, fishObjId)) fish->SetGrabbingPoint(point);
}

void FishAiManager::SetFishMouth(int fishId, int fishObjId, Ref<GameObject> mouth) {
    if (const Ref<FishAi> fish = Find(fishId, fishObjId)) fish->SetFishMouth(mouth);
}

void FishAiManager::RemoveFish(int fishId, int fishObjId) {
    std::erase(fishesAi, Find(fishId, fishObjId));
}

}  // namespace harvale
