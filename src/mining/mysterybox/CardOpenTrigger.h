#pragma once
/// Belongs on the chest of a mystery box. The chest's animation calls both functions when the lid opens.

#include "engine/scene/Component.h"

namespace harvale {

class CardOpenTrigger : public Component {
    HARVALE_COMPONENT(CardOpenTrigger)
public:
    void PlaySound();
    void StartOpenCard();
};

}  // namespace harvale
