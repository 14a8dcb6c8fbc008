#pragma once
/// Tells an idle player what he could do next, twice at most until he signs out. Each nudge is a card among the
/// notices of his farm, and comes back only some days after he has dealt with it.

#include <vector>

#include "engine/scene/Singletons.h"
#include "notify_analytics/nudges/Nudges.h"

namespace harvale {

class InAppComManager : public Singleton<InAppComManager> {
    HARVALE_COMPONENT(InAppComManager)
protected:
    void OnStart() override;

private:
    /// Resets the nudges for the next player in this run.
    void BeginAnew();
    void ExecuteRecurring();
    void ExecuteQueue();
    void ShowPopUp(const Nudge& nudge);
    void OnCloseBtnClicked();

    int nudgesLeft = 0;
    std::vector<const Nudge*> inAppComItemList;  // nudges that the player hasn't seen yet
    const Nudge* selectedCategory = nullptr;     // the nudge shown last
};

}  // namespace harvale
