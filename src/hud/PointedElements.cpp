#include "hud/PointedElements.h"

#include "engine/base/Clock.h"
#include "engine/host/Address.h"
#include "engine/host/ElementReader.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"

namespace harvale {
namespace {

/// Finds an element by its address. If that is the text on a control, returns the control.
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

/// Keeps an element that was found as long as it shows: another one may have the same text.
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

/// Searches only 4 times a second, as it goes through all elements.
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
