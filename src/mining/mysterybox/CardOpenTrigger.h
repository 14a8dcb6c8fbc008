#pragma once
/// Stands on the chest of a mystery box. Its clip calls both at the moment when the lid flies up.

#include "engine/scene/Component.h"

namespace harvale {

class CardOpenTrigger : public Component {
    HARVALE_COMPONENT(CardOpenTrigger)
public:
    void PlaySound();
    void StartOpenCard();
};

}  // namespace harvale
