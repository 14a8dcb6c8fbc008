#pragma once
/// The terms of the superhero house. Their sections, points and sub-points appear one after the other.

#include "engine/scene/Singletons.h"
#include "server/records/Settings.h"

namespace harvale {

class ShTermsList : public SingletonMono<ShTermsList> {
    HARVALE_COMPONENT(ShTermsList)
public:
    /// Shows the terms row by row. Begins again if they are already visible.
    void ShowTerms();

private:
    Routine SetAllTerms(std::vector<SuperHeroTerms> terms);

    Needed<GameObject> termsContent;
    RoutineId filling;
};

/// Returns the point's text, with its links in place of "CLICK_HERE" and "READ_MORE".
std::string PointText(const ShPoints& point);

}  // namespace harvale
