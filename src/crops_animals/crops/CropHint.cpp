#include "crops_animals/crops/CropHint.h"

#include "core/constants/StoredSettingsConst.h"
#include "core/ports/Tutorial.h"
#include "crops_animals/crops/CarriedTool.h"
#include "engine/base/Clock.h"
#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"
#include "engine/ui/Canvas.h"
#include "engine/world/CameraView.h"
#include "engine/world/Collider.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/ToolTip.h"
#include "hud/Spotlight.h"
#include "hud/tours/Tours.h"

namespace harvale {
namespace {

constexpr double secondsOfHand = 1.6;  // the hand's way from the card to the plot, with a rest at each end
constexpr float shortestWay = 240;     // least distance to the next plot: nearer dots would lie below the tool

const char* KeyOf(const CropTool& tool) {
    if (tool.IsSeed()) return StoredSettingsConst::DRAG_CROP_ONBOARDING;
    return tool.IsWater() ? StoredSettingsConst::DRAG_WATER_ONBOARDING : StoredSettingsConst::DRAG_HARVEST_ONBOARDING;
}

}  // namespace

HARVALE_DEFINE_COMPONENT(CropHint, Component, holder, hand, way, pillOverFarm, pillOverTray, farmText, trayText)

void CropHint::Show(Ref<DragObject> next, Ref<GameObject> goal) {
    tool = next;
    place = goal;
    start = Clock::Get().GameSeconds();
    farmText->SetText(tool->HintFor(*place));
    trayText->SetText(tool->HintFor(*place));
    holder->SetActive(true);
}

void CropHint::ShowFirstTime(Ref<DragObject> next, Ref<GameObject> goal) {
    const bool isOwnFarm = shownFarm == FarmType::PLAYER_FARM;
    const bool isKnown = isOwnFarm && Services::Settings().GetInteger(KeyOf(next->Tool())) != 0;
    if (!isKnown && (isOwnFarm || IsInTutorial())) Show(next, goal);
}

void CropHint::Hide() {
    holder->SetActive(false);
}

void CropHint::Learn(const CropTool& known) {
    if (shownFarm != FarmType::PLAYER_FARM) return;
    Services::Settings().SetInteger(KeyOf(known), 1);
    Services::Settings().Save();
}

// --- Where it points -------------------------------------------------------------------------------------------------

void CropHint::OnLateFrame() {
    if (!holder->IsActiveSelf()) return;
    const bool isCarried = CarriedTool::instance()->IsCarried();
    const std::optional<Vec2> goal = place ? PlaceOf(*place) : std::nullopt;
    if (!goal || (!isCarried && !tool->Card()->IsShown())) return Hide();
    const bool isLit = place && Spotlight::LetsTouch(*place) && !Spotlight::IsAnyComing();
    if (!isLit) start = Clock::Get().GameSeconds();
    const bool isToldByRose = Tours::IsRunning("WeedRemovalOnboarding");
    pillOverFarm->SetActive(isCarried && !isToldByRose);
    pillOverTray->SetActive(!isCarried && isLit && !isToldByRose && !ToolTip::IsAnyShown());  // tooltips lie there, too
    hand->SetActive(!isCarried && isLit);
    way->SetActive(false);
    isCarried ? PointOn(CarriedTool::instance()->Place()) : LeadHand(*goal);
}

void CropHint::LeadHand(Vec2 goal) {
    const Vec2 from = Canvas::PointOn(rect(), tool->Middle()).value_or(goal);
    const float part = float(std::fmod(Clock::Get().GameSeconds() - start, secondsOfHand) / secondsOfHand);
    hand->rect()->SetAnchoredPosition(glm::mix(from, goal, glm::smoothstep(0.15F, 0.85F, part)));
}

void CropHint::PointOn(Vec2 from) {
    const std::optional<Vec2> goal = NextPlaceFrom(from);
    if (!goal) return;
    way->SetActive(true);
    way->rect()->SetAnchoredPosition(from);
    const Vec2 along = *goal - from;
    way->transform.SetEulerAngles({0, 0, glm::degrees(std::atan2(along.y, along.x))});
}

std::optional<Vec2> CropHint::PlaceOf(const GameObject& goal) const {
    const Ref<CameraView> camera = CameraView::Main();
    if (!camera) return std::nullopt;
    return Canvas::PointOn(rect(), Vec2(camera->WorldToScreen(goal.GetComponent<Collider>()->WorldBounds().Center())));
}

/// The nearest place that the tool can work on, except those that lie below the tool.
std::optional<Vec2> CropHint::NextPlaceFrom(Vec2 from) const {
    std::optional<Vec2> nearest;
    for (const Ref<DragRotHandler>& next : World::Get().FindAll<DragRotHandler>()) {
        const GameObject& goal = next->object();
        if (goal.tag() != place->tag() || !tool->Tool().FitsOn(goal)) continue;
        const std::optional<Vec2> point = PlaceOf(goal);
        if (!point || glm::distance(*point, from) < shortestWay) continue;
        if (!nearest || glm::distance(*point, from) < glm::distance(*nearest, from)) nearest = point;
    }
    return nearest;
}

}  // namespace harvale
