#pragma once
/// The terms of the superhero house. Their sections, points and sub-points appear one after the other.

#include "engine/scene/Singletons.h"
#include "server/records/Settings.h"

namespace harvale {

class ShTermsList : public SingletonMono<ShTermsList> {
    HARVALE_COMPONENT(ShTermsList)
public:
    /// From the first on, also when they show already.
    void ShowTerms();

private:
    Routine SetAllTerms(std::vector<SuperHeroTerms> terms);

    Needed<GameObject> termsContent;
    RoutineId filling;
};

/// With the links that the point has in the place of their names.
std::string PointText(const ShPoints& point);

}  // namespace harvale
