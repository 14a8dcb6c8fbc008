#pragma once
/// The card beside a shed of a visited farm: which animals live there, how many, and how their prices move.

#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "farm/placing/FarmCard.h"
#include "lobby/visits/HighlightObject.h"

namespace harvale {

class CoPlayerShedPanel : public SingletonMono<CoPlayerShedPanel> {
    HARVALE_COMPONENT(CoPlayerShedPanel)
public:
    /// Shows the owner's animals in this shed, on a card beside the building.
    void Show(int shedId, GameObject& building);

protected:
    void OnStart() override;

private:
    void LoadShedAssets(int shedId);
    void Close();

    Needed<FarmCard> card;
    Needed<Button> closeBtn;
    Needed<Text> shedName;
    Needed<GameObject> shedMsg;
    Needed<CardList> animals;
    Needed<HighlightObject> highlight;
    float heightOfRow = 0, tallestList = 0;  ///< a list scrolls beyond `tallestList`
};

}  // namespace harvale
