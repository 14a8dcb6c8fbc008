#include "minigames/whackamole/MoleManager.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Random.h"
#include "minigames/whackamole/MoleGameManager.h"
#include "minigames/whackamole/UiManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(MoleManager, Component, holeHolder, moleTemplates, moleHitVfx, bombBlastVfx, spawnHoles,
                         spawnedPositions, noOfMolesAlive)

namespace {

constexpr double secondsBetweenSpawns = 2;
constexpr Vec3 overTheHead{-0.9F, 3.3F, 0};
constexpr Vec3 overTheField{-1.6F, 6.2F, 27.1F};
constexpr double secondsToBlast = 0.4, blastSeconds = 1.5, starSeconds = 1;

void AddActive(const GameObject& holder, std::vector<Ref<GameObject>>& list) {
    for (GameObject* child : holder.children()) {
        if (!child->IsActive()) continue;
        list.push_back(child);
        AddActive(*child, list);
    }
}

}  // namespace

void MoleManager::SetupHoles() {
    spawnHoles.clear();
    AddActive(*holeHolder, spawnHoles);
}

// --- Coming ----------------------------------------------------------------------------------------------------------

Routine MoleManager::SpawnMoles() {
    const Ref<MoleGameManager> game = MoleGameManager::instance();
    while (game->isPlaying) {
        if (game->isPaused) {
            co_await NextFrame();
            continue;
        }
        for (int attempt = 0; attempt < game->level; ++attempt) TryToSpawn();
        co_await Seconds(secondsBetweenSpawns);
    }
}

void MoleManager::TryToSpawn() {
    if (noOfMolesAlive >= MoleGameManager::instance()->level) return;
    const int hole = int(Random::Shared().IndexOf(spawnHoles));
    const int kind = int(Random::Shared().IndexOf(moleTemplates));
    if (std::count(spawnedPositions.begin(), spawnedPositions.end(), hole) > 0) return;
    const Ref<GameObject> mole = GameObject::Clone(*moleTemplates[size_t(kind)], spawnHoles[size_t(hole)]);
    mole->SetActive(true);
    mole->GetComponent<Mole>()->SetMyPositionValue(hole);
    spawnedPositions.push_back(hole);
    ++counts[kind];
}

int MoleManager::GetNoOfMolesAlive() {
    return noOfMolesAlive = std::accumulate(std::begin(counts), std::end(counts), 0);
}

void MoleManager::DecreaseMoleCount(Mole::MoleType moleType, int position) {
    const auto place = std::find(spawnedPositions.begin(), spawnedPositions.end(), position);
    if (place != spawnedPositions.end()) spawnedPositions.erase(place);
    --CountOf(moleType);
}

// --- Being hit -------------------------------------------------------------------------------------------------------

void MoleManager::CountHit(Mole::MoleType moleType) {
    --CountOf(moleType);
    MoleGameManager::instance()->UpdateScore();
}

void MoleManager::BombGotHit() {
    --CountOf(Mole::MoleType::Bomb);
    MoleGameManager::instance()->isBombHit = true;
    UiManager::instance()->ShowLosePanelCall();
}

void MoleManager::DisplayStarsOnHeadCall(const GameObject& moleObject) {
    PlayEffect(moleHitVfx, moleObject.transform.Position() + overTheHead, starSeconds);
}

void MoleManager::DisplayBombVfxCall() {
    CallLater(secondsToBlast, [this] { PlayEffect(bombBlastVfx, overTheField, blastSeconds); });
}

void MoleManager::PlayEffect(const Ref<GameObject>& effect, Vec3 place, double seconds) {
    const Ref<GameObject> copy = GameObject::Clone(*effect, place, effect->transform.Rotation());
    copy->SetActive(true);
    CallLater(seconds, [copy] { GameObject::Destroy(copy); });
}

}  // namespace harvale
