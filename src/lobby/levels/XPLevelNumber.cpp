/*
 * Writes one standing to all the level numbers found in the world, so that none has to keep a
 * level itself.
 */
#include "lobby/levels/XPLevelNumber.h"

#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(XPLevelNumber, Component)

void XPLevelNumber::ShowAll(const std::optional<XPStanding>& standing) {
    // Numbers hidden by an earlier call must be found too, or they would not come back once the
    // level is known.
    for (const Ref<XPLevelNumber>& number : World::Get().FindAll<XPLevelNumber>(true)) {
        number->object().SetActive(standing.has_value());
        if (const Ref<Button> way = number->object().GetComponentInParent<Button>())
            way->SetInteractable(standing.has_value());
        if (standing) number->GetComponent<Text>()->SetText(std::to_string(standing->current.level));
    }
}

}  // namespace harvale
