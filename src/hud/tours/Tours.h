#pragma once
/// Where panels and the tours that explain them meet. They know each other by name only: either works while the other
/// is missing.
///
///     Tours::Open("ShopOnboardingUi");                        // when the panel opens; nothing unless the tour is due
///     Listen(*Tours::onStep, [this](const std::string& tour, int step) {
///         if (tour == "ShopOnboardingUi") ShowTourStep(step);    // choose a tab, turn a card...
///     });
///
/// Tours derive from `Tour`.

#include <string>
#include <string_view>

#include "engine/base/Event.h"
#include "engine/base/ProcessValue.h"

namespace harvale {

class Tour;

class Tours {
public:
    /// It has never been seen to its end on this device, and this is the player's own farm.
    static bool IsDue(std::string_view tour);
    /// Opens it when it is due. True when it did.
    static bool Open(std::string_view tour);
    static bool IsRunning(std::string_view tour);
    /// Ends it as its skip button does. Panels that close call this.
    static void Close(std::string_view tour);

    /// The tour shows this screen now, counted from 0; -1 after its end.
    static inline ProcessValue<Event<const std::string& /*tour*/, int /*step*/>> onStep;

private:
    friend class Tour;
    static void Add(Tour& tour);
};

}  // namespace harvale
