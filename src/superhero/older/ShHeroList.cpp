#include "superhero/older/ShHeroList.h"

#include "server/records/Farm.h"
#include "session/AssetIds.h"
#include "superhero/older/OwnedHeroes.h"
#include "superhero/older/ShAssetCard.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(ShHeroList, Component, shAssetCards, shAllTabButton, shGen0TabButton, shGen1ATabButton,
                         shGen1BTabButton, shCategoryTabHolder, shRoomSelectBubblePopup, shRoomSelectBubbleText)

void ShHeroList::OnStart() {
    const std::pair<Ref<Toggle>, const char*> filters[] = {{shAllTabButton, ""},
                                                           {shGen0TabButton, AssetIds::GEN_0},
                                                           {shGen1ATabButton, AssetIds::GEN_1A},
                                                           {shGen1BTabButton, AssetIds::GEN_1B}};
    for (const auto& [button, generation] : filters) {
        button->onChanged.Add([this, generation = generation](bool isOn) {
            if (isOn) ShowShCardOfGeneration(generation);
        });
    }
}

void ShHeroList::ShPanelEnable() {
    UpdateShAssetCards();
    shAllTabButton->SetWithoutEvent(true);
    ShowShCardOfGeneration("");
}

void ShHeroList::ShowAddableSh(bool isMale) {
    shRoomSelectBubbleText->SetText(isMale ? "Select a Male superhero" : "Select a Female superhero");
    AskForChoice(true);
    for (size_t place = 0; place < shAssetCards->Count(); ++place) {
        const Ref<ShAssetCard> card = (*shAssetCards)[place]->GetComponent<ShAssetCard>();
        const bool canMoveIn = card->isShMale == isMale && card->generation == AssetIds::GEN_0;
        card->object().SetActive(canMoveIn);
        card->SetInteractable(canMoveIn);
    }
}

void ShHeroList::AskForChoice(bool isAsked) {
    shRoomSelectBubblePopup->SetActive(isAsked);
    shCategoryTabHolder->SetActive(!isAsked);
}

void ShHeroList::UpdateShAssetCards() {
    shAssetCards->Show<ShAssetCard>(OwnedSh(), [](ShAssetCard& card, const Asset& hero) { card.SetShAssetData(hero); });
}

void ShHeroList::ShowShCardOfGeneration(std::string_view shGenerationId) {
    for (size_t place = 0; place < shAssetCards->Count(); ++place) {
        const Ref<ShAssetCard> card = (*shAssetCards)[place]->GetComponent<ShAssetCard>();
        card->object().SetActive(shGenerationId.empty() || card->generation == shGenerationId);
        card->SetInteractable(false);
    }
}

}  // namespace harvale
