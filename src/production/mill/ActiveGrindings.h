#pragma once
/// The player's orders at feed mills, each with the time that it still takes.

#include "core/Latest.h"
#include "core/widgets/CardList.h"
#include "core/widgets/RetryStrip.h"
#include "server/Response.h"
#include "server/records/Mills.h"

namespace harvale {

class ActiveGrindings : public Component {
    HARVALE_COMPONENT(ActiveGrindings)
public:
    /// Raised with the number of orders that run or wait.
    Event<size_t> onCounted;

    /// Loads the orders from the server. The player only gets a message about a failure while the list is open.
    Task<> LoadActiveGrindings();

protected:
    void OnCreate() override;
    /// Loads the orders when the list opens, unless they have just come, and then every minute: waiting ones may have
    /// begun by then.
    void OnEnable() override;
    void OnDisable() override;

private:
    void ShowAnswer();
    void SetGrindings(const std::vector<CropGrinding>& orders);
    void ShowCount(size_t orders);
    void OnOrderDone();

    Needed<CardList> grindingRows;
    Needed<GameObject> noActiveMiningObj, grindsLoader;
    Needed<RetryStrip> networkError;
    Latest loads{*this};
    ResponseOf<Grinding> answer;
    int64_t frameOfAnswer = -1;
    CallId reload;
};

}  // namespace harvale
