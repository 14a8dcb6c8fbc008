#pragma once
/// The barn's tab with the ripe plots, full producers and hungry sheds of the farm.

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
