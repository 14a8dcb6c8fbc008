#pragma once
/// The card over a tapped weed. Its sickle clears every weed that the player drags it over.

#include "crops_animals/crops/DragObject.h"
#include "engine/scene/Singletons.h"
#include "farm/placing/FarmCard.h"

namespace harvale {

class WeedCard : public SingletonMono<WeedCard> {
    HARVALE_COMPONENT(WeedCard)
public:
    /// Does nothing while the farmer is on his way to the weed.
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
