#pragma once
/// A card in the lobby for a seasonal quest. A tap opens the quest, another panel or a web page, as the server says.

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
