#include "economy/barn/NeedsCareTab.h"

#include "economy/barn/NeedsCareItemCard.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Toggle.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NeedsCareTab, Component, needsCareCards, collectCountTxt, harvestCountTxt, feedCountTxt,
                         healthCountTxt)

void NeedsCareTab::LoadAssetNeedsCare(const NeedsCare& now) {
    needsCareCards->Show<NeedsCareItemCard>(
        now.items, [](NeedsCareItemCard& card, const NeedsCareItem& item) { card.InitAssetCard(item); });
    needsCareCards->GetComponent<ScrollView>()->ScrollToTop();
    collectCountTxt->SetText(std::to_string(now.collectCount));
    harvestCountTxt->SetText(std::to_string(now.harvestCount));
    feedCountTxt->SetText(std::to_string(now.feedCount));
    healthCountTxt->SetText(std::to_string(now.healthCount));
    if (now.items.empty()) return;
    const Ref<GameObject> first = (*needsCareCards)[0];
    first->GetComponent<Toggle>()->SetWithoutEvent(true);
    first->GetComponent<NeedsCareItemCard>()->ShowAssetDetails();
}

}  // namespace harvale
