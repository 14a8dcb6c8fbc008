#include "hud/tours/Tours.h"

#include <algorithm>
#include <vector>

#include "hud/tours/Tour.h"

namespace harvale {
namespace {

ProcessValue<std::vector<Ref<Tour>>> tours;

/// None when the scene has no such tour.
Ref<Tour> Find(std::string_view name) {
    const auto found = std::find_if(tours->begin(), tours->end(),
                                    [name](const Ref<Tour>& tour) { return tour && tour->type().name == name; });
    return found == tours->end() ? Ref<Tour>() : *found;
}

}  // namespace

void Tours::Add(Tour& tour) {
    std::erase_if(*tours, [](const Ref<Tour>& old) { return !old; });
    tours->push_back(tour);
}

bool Tours::IsDue(std::string_view tour) {
    const Ref<Tour> found = Find(tour);
    return found && found->IsDue();
}

bool Tours::Open(std::string_view tour) {
    if (!IsDue(tour)) return false;
    Find(tour)->Open();
    return true;
}

bool Tours::IsRunning(std::string_view tour) {
    const Ref<Tour> found = Find(tour);
    return found && found->IsInProgress();
}

void Tours::Close(std::string_view tour) {
    if (IsRunning(tour)) Find(tour)->Close();
}

}  // namespace harvale
