#pragma once
/// Things that stand on the farm in winter only:
///
///     {"name": "Winter Things", "EventTheme": {"christmasObjects": ["Snowman", "Lights"]}, "children": [...]}

#include "engine/scene/GameObject.h"

namespace harvale {

class EventTheme : public Component {
    HARVALE_COMPONENT(EventTheme)
protected:
    void OnStart() override;

private:
    std::vector<Ref<GameObject>> christmasObjects;
};

}  // namespace harvale
