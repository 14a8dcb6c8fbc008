#pragma once
/// Weeds grow in the beds of the own farm, wherever the server says. Its numbers count the spots through all beds.

#include <string>
#include <vector>

#include "crops_animals/weeds/Weed.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class WeedsController : public SingletonShown<WeedsController> {
    HARVALE_COMPONENT(WeedsController)
public:
    /// Without an answer those that are there stay.
    Task<> InitialiseWeeds();
    /// In place of all others.
    void UpdateWeedsPositions(const std::vector<int>& placementIds);
    /// "3, 7,13" gives 3, 7 and 13. What is no number is left out.
    static std::vector<int> GetPlacementIds(const std::string& text);

    void OnWeedCleared(int placementId);
    /// Asks the server: true when it lists no weed there any more.
    static Task<bool> HasGone(int placementId);
    /// Shows a player who has weeds how to clear them, if nobody has yet.
    void InitOnboarding();

protected:
    void OnStart() override;

private:
    void InitWeed(int placementId, GameObject& spot);
    void TourStep(int step);
    Routine LetPlayerPull();

    std::vector<Ref<Weed>> allWeeds;
    int activeWeedsCount = 0;
    Ref<Weed> selectedWeed;  // the tour is about it
};

}  // namespace harvale
