#pragma once
/// Shows the weeds in the beds of the player's own farm. The server says where they grow: its numbers count the spots
/// of all beds.

#include <string>
#include <vector>

#include "crops_animals/weeds/Weed.h"
#include "engine/scene/Singletons.h"

namespace harvale {

class WeedsController : public SingletonShown<WeedsController> {
    HARVALE_COMPONENT(WeedsController)
public:
    /// Loads the weeds from the server. If that fails, the present ones stay.
    Task<> InitialiseWeeds();
    /// Replaces all weeds by new ones on these spots.
    void UpdateWeedsPositions(const std::vector<int>& placementIds);
    /// "3, 7,13" gives 3, 7 and 13. What is no number is left out.
    static std::vector<int> GetPlacementIds(const std::string& text);

    void OnWeedCleared(int placementId);
    /// Asks the server for its list, and returns true when that has no weed on the spot any more.
    static Task<bool> HasGone(int placementId);
    /// Starts the tour that shows how to clear weeds, if there are any and the tour is due.
    void InitOnboarding();

protected:
    void OnStart() override;

private:
    void InitWeed(int placementId, GameObject& spot);
    void TourStep(int step);
    Routine LetPlayerPull();

    std::vector<Ref<Weed>> allWeeds;
    int activeWeedsCount = 0;
    Ref<Weed> selectedWeed;  // the weed that the tour shows
};

}  // namespace harvale
