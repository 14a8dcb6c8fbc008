#include "hud/PointedElements.h"

#include "engine/base/Clock.h"
#include "engine/host/Address.h"
#include "engine/host/ElementReader.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"

namespace harvale {
namespace {

/// The control on which a found text stands.
Ref<GameObject> FindControl(const std::string& address) {
    const Ref<GameObject> found = Address::Find(address).object;
    const Ref<Control> control = found ? found->GetComponentInParent<Control>() : Ref<Control>();
    return control ? Ref<GameObject>(control->object()) : found;
}

}  // namespace

void PointedElements::Set(std::vector<Finder> finders) {
    points.clear();
    for (Finder& find : finders) points.push_back({std::move(find), {}});
    lookAgainAt = 0;
}

/// What was found stays the goal as long as it shows: the same words may stand elsewhere, too.
std::vector<PointedElements::Finder> PointedElements::At(const std::vector<std::string>& addresses) {
    std::vector<Finder> finders;
    for (const std::string& address : addresses) {
        finders.emplace_back([address, found = Ref<GameObject>()]() mutable {
            if (!found || !IsVisible(*found)) found = FindControl(address);
            return found;
        });
    }
    return finders;
}

/// Not in each frame: it looks through all elements.
void PointedElements::Look() {
    constexpr double secondsBetweenLooks = 0.25;
    const double now = Clock::Get().GameSeconds();
    if (now < lookAgainAt) return;
    lookAgainAt = now + secondsBetweenLooks;
    for (Point& point : points) {
        point.element = point.find();
        const Ref<ScrollView> list = point.element ? point.element->GetComponentInParent<ScrollView>() : nullptr;
        if (list) list->Reveal(*point.element->rect());
    }
}

std::vector<Ref<GameObject>> PointedElements::Find() {
    Look();
    std::vector<Ref<GameObject>> shown;
    for (const Point& point : points) {
        if (point.element && IsVisible(*point.element)) shown.push_back(point.element);
    }
    return shown;
}

}  // namespace harvale
