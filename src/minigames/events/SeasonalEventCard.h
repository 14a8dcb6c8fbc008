#pragma once
/// A quest of the season in the lobby. It leads to the quest, to another panel or to a page, as the server says.

#include "engine/ui/Button.h"
#include "server/records/Rewards.h"

namespace harvale {

class SeasonalEventCard : public Component {
    HARVALE_COMPONENT(SeasonalEventCard)
public:
    void Init(const Quest& quest);

protected:
    void OnStart() override;

private:
    void Follow() const;

    Needed<Image> image;
    Needed<Text> eventName, status;
    Needed<GameObject> statusParent;
    Needed<Button> button;

    int questId = 0;
    bool isInApp = false;
    std::string screen, link;
};

}  // namespace harvale
