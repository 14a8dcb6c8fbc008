#include "lobby/visits/CoPlayerShedPanel.h"

#include <algorithm>

#include "engine/text/Numbers.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "lobby/visits/CoPlayerFarmSetup.h"
#include "lobby/visits/CoPlayerInventoryAssetCard.h"
#include "server/records/FarmDetails.h"
#include "session/AllAssetsData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CoPlayerShedPanel, Component, card, closeBtn, shedName, shedMsg, animals, highlight,
                         heightOfRow)

void CoPlayerShedPanel::OnStart() {
    closeBtn->onClick.Add([this] { Close(); });
    tallestList = animals->GetComponent<LayoutElement>()->preferred.y;
}

void CoPlayerShedPanel::Show(int shedId, GameObject& building) {
    shedName->SetText(building.GetComponent<PlacedAsset>()->info.name);
    LoadShedAssets(shedId);
    card->ShowAt(building);
    highlight->Selected(building);
}

void CoPlayerShedPanel::Close() {
    card->Hide();
    highlight->Deselected();
}

namespace {

struct Herd {
    Shared<AssetDetails> animal;
    int count;
};

/// Also counts locked animals: those that the owner has begun to sell still live there.
int CountOf(const AssetAccount& account) {
    return int(Truncate(account.balance) + Truncate(account.locked));
}

}  // namespace

void CoPlayerShedPanel::LoadShedAssets(int shedId) {
    std::vector<Herd> herds;
    bool isEmpty = true;
    for (const AssetAccount& account : CoPlayerFarmSetup::instance()->farmDetails->accounts) {
        const Shared<AssetDetails> animal = AllAssetsData::instance()->GetAssetDetails(account.asset);
        if (!animal || animal->shedId != shedId) continue;
        isEmpty = isEmpty && account.balance <= 0 && account.locked <= 0;
        if (CountOf(account) > 0) herds.push_back({animal, CountOf(account)});
    }
    animals->GetComponent<LayoutElement>()->preferred.y = std::min(tallestList, float(herds.size()) * heightOfRow);
    shedMsg->SetActive(isEmpty);
    animals->object().SetActive(!isEmpty);
    animals->Show<CoPlayerInventoryAssetCard>(
        herds, [](CoPlayerInventoryAssetCard& row, const Herd& herd) { row.InitAssetCard(*herd.animal, herd.count); });
    animals->GetComponent<ScrollView>()->ScrollToTop();
}

}  // namespace harvale
