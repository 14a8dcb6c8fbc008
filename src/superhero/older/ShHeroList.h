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
    /// Shows only the men or women who can move into a room, and lets the player tap one of them.
    void ShowAddableSh(bool isMale);
    /// Shows or hides the request to choose a hero, which takes the place of the filters.
    void AskForChoice(bool isAsked);

protected:
    void OnStart() override;

private:
    void UpdateShAssetCards();
    /// "" shows all generations.
    void ShowShCardOfGeneration(std::string_view shGenerationId);

    Needed<CardList> shAssetCards;
    Needed<Toggle> shAllTabButton, shGen0TabButton, shGen1ATabButton, shGen1BTabButton;
    Needed<GameObject> shCategoryTabHolder, shRoomSelectBubblePopup;
    Needed<Text> shRoomSelectBubbleText;
};

}  // namespace harvale
