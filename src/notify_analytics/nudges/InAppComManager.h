#pragma once
/// Tells an idle player what he could do next, at most twice until he signs out or closes the game. Each nudge is a
/// card among the notices of his farm. After an answer it comes back some days later, or never.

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
    std::vector<const Nudge*> inAppComItemList;  // nudges that haven't come since `BeginAnew`
    const Nudge* selectedCategory = nullptr;     // the nudge shown last
};

}  // namespace harvale
