#include "production/older/GrindingMillItem.h"

#include <algorithm>

#include "production/older/GrindingManager.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(GrindingMillItem, Component, name, caption)

namespace {

std::string MillNumber(std::string millLabel) {
    std::erase_if(millLabel, [](char letter) { return letter < '0' || letter > '9'; });
    return millLabel;
}

}  // namespace

void GrindingMillItem::OnCreate() {
    GetComponent<Button>()->onClick.Add([this] { GrindingManager::instance()->SelectMill(offer); });
}

void GrindingMillItem::Show(const MillOffer& mill) {
    offer = mill;
    name->SetText(fmt::format("{}  {}", mill.farmName, MillNumber(mill.mill.millLabel)));
    const int waiting = mill.mill.waitingTime;
    caption->SetText(waiting == 0 ? "Available Now" : "Available in: " + MinutesText(float(waiting)));
}

}  // namespace harvale
