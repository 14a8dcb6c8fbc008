#pragma once
/// The superheroes of the older panel: all of them or one generation, or those who could move into a room.

#include "core/widgets/CardList.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"

namespace harvale {

class ShHeroList : public SingletonMono<ShHeroList> {
    HARVALE_COMPONENT(ShHeroList)
public:
    void ShPanelEnable();
    /// Only those who can move into such a place, and they can be tapped.
    void ShowAddableSh(bool isMale);
    /// Whether somebody is looked for: what is asked for stands in the place of the filters and the rooms.
    void AskForChoice(bool isAsked);

protected:
    void OnStart() override;

private:
    void UpdateShAssetCards();
    /// "" for all.
    void ShowShCardOfGeneration(std::string_view shGenerationId);

    Needed<CardList> shAssetCards;
    Needed<Toggle> shAllTabButton, shGen0TabButton, shGen1ATabButton, shGen1BTabButton;
    Needed<GameObject> shCategoryTabHolder, shRoomSelectBubblePopup;
    Needed<Text> shRoomSelectBubbleText;
};

}  // namespace harvale
