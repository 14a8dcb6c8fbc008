#include "farm/older/ObjectMoveHandler.h"

#include "core/ports/Crops.h"
#include "engine/base/Clock.h"
#include "engine/input/Input.h"
#include "farm/placing/Feedback.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ObjectMoveHandler, Component, isMovable, clickDuration, longClickDuration, touchDelta)

void ObjectMoveHandler::OnStart() {
    mover = GetComponent<DragRotHandler>();
    mover->SetEnabled(false);
}

void ObjectMoveHandler::OnPress() {
    clicking = mover->canAccess();
    totalDownTime = Clock::Get().GameSeconds();
    touchPosition = Input::Get().PointerPosition();
}

void ObjectMoveHandler::OnHold() {
    if (dragging) return mover->FollowPointer();
    if (glm::distance(Input::Get().PointerPosition(), touchPosition) > touchDelta) clicking = false;
    if (!clicking || !isMovable || Clock::Get().GameSeconds() <= totalDownTime + longClickDuration) return;
    clicking = false;
    dragging = mover->MayBeDragged();
    if (dragging) mover->DragEnable();
}

void ObjectMoveHandler::OnRelease() {
    if (std::exchange(dragging, false)) return mover->DragDisable();
    const bool isTap = clicking && Clock::Get().GameSeconds() < totalDownTime + clickDuration;
    clicking = false;
    if (isTap) OpenPanel();
}

void ObjectMoveHandler::OpenPanel() {
    if (mover->Info().type != AssetType::Crop) return mover->AssetClickedInPlayerFarm();
    Feedback::PlaySound("pop", 0.7F);
    cropsPort.chooseSeeds(object());
}

}  // namespace harvale
