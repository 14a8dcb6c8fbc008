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
    /// So many orders run or wait.
    Event<size_t> onCounted;

    /// Asks the server. A failure is only told while they show.
    Task<> LoadActiveGrindings();

protected:
    void OnCreate() override;
    /// They are loaded when they show, unless that has just been done, and then every minute: what waited may have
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
