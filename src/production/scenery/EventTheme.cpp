#include "production/scenery/EventTheme.h"

#include "farm/scenery/Winter.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(EventTheme, Component, christmasObjects)

void EventTheme::OnStart() {
    for (const Ref<GameObject>& object : christmasObjects) object->SetActive(Winter::IsNow());
}

}  // namespace harvale
