#include "stories/Farmer.h"

#include "engine/scene/World.h"
#include "farm/scene/GameManager.h"

namespace harvale {

void Farmer::ComeHome() {
    host.GoToFarm();
    host.Advance(5s);
}

void Farmer::TapAndWait(const std::string& at) {
    host.Tap(at);
    host.Advance(500ms);
}

void Farmer::TapBuilding(const std::string& at) {
    const std::string building = "/GameScene/PlayerFarm/Buildings/" + at;
    GameManager::instance()->FocusCameraPos(World::Get().FindObject(building)->transform.Position(), true);
    host.Advance(1s);
    TapAndWait(building);
}

}  // namespace harvale
