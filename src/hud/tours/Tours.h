#pragma once
/// Connects panels with the tours that explain them. They know each other by name only: each works without the other.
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
    /// True if the tour can open: the player is on his own farm and hasn't finished or skipped the tour since he signed
    /// in, and it isn't running.
    static bool IsDue(std::string_view tour);
    /// Opens the tour if it is due, and returns whether it was.
    static bool Open(std::string_view tour);
    static bool IsRunning(std::string_view tour);
    /// Ends the tour as its skip button does. Panels call this when they close.
    static void Close(std::string_view tour);

    /// Raised with the tour's name and the screen that it shows now, counted from 0; -1 after its end.
    static inline ProcessValue<Event<const std::string& /*tour*/, int /*step*/>> onStep;

private:
    friend class Tour;
    static void Add(Tour& tour);
};

}  // namespace harvale
