#pragma once
/// The barn's tab with all objects on the farm that wait for the player.

#include "core/widgets/CardList.h"
#include "economy/barn/NeedsCare.h"
#include "engine/ui/Graphic.h"

namespace harvale {

class NeedsCareTab : public Component {
    HARVALE_COMPONENT(NeedsCareTab)
public:
    void LoadAssetNeedsCare(const NeedsCare& now);

private:
    Needed<CardList> needsCareCards;
    Needed<Text> collectCountTxt, harvestCountTxt, feedCountTxt, healthCountTxt;
};

}  // namespace harvale
