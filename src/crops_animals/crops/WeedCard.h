#pragma once
/// The card over a tapped weed, with the sickle for all of them.

#include "crops_animals/crops/DragObject.h"
#include "engine/scene/Singletons.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class WeedCard : public SingletonMono<WeedCard> {
    HARVALE_COMPONENT(WeedCard)
public:
    /// Nothing while the farmer is on his way there.
    void Open(GameObject& weed);
    void ShowHowTo();

protected:
    void OnLateFrame() override;

private:
    Needed<FarmCard> card;
    Needed<DragObject> sickle;
    Ref<GameObject> weed;
};

}  // namespace harvale
