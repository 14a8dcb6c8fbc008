#include "mining/mysterybox/SelectExtractPanel.h"

#include <fmt/format.h>

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/constants/PanelNames.h"
#include "mining/mysterybox/BoxOpeningPanel.h"
#include "mining/mysterybox/MysteryBoxItem.h"
#include "mining/mysterybox/MysteryboxExtractPrefab.h"
#include "mining/mysterybox/MysteryboxPanel.h"
#include "server/HV_Requests.h"
#include "session/AllAssetsData.h"
#include "session/DetailsOf.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(SelectExtractPanel, Component, closeBtn, getBtn, insufficientBtn, boxName, insufficientText,
                         getforText, getforText_insuff, boxImage, extractItems, mainExtractId)

void SelectExtractPanel::OnCreate() {
    closeBtn->onClick.Add([] { MysteryboxPanel::instance()->CloseSelectExtractPanel(); });
    getBtn->onClick.Add([this] { return OpenClaimPanel(); });
}

void SelectExtractPanel::AssignData(const MysBoxData& box) {
    object().SetActive(true);
    data = box;
    // Leaves out assets that the catalogue doesn't have: their name and balance are unknown.
    std::erase_if(data.extracts,
                  [](const auto& price) { return !AllAssetsData::instance()->GetAssetDetails(price.first); });
    boxName->SetText(fmt::format("Level {} Box", box.level));
    ImageLoadHelper::LoadImage("model:" + MysteryBoxItem::ChestOf(box.level), boxImage, 0, true);
    CreateExtractList();
    getBtn->object().SetActive(false);
    insufficientBtn->object().SetActive(false);
    insufficientText->SetText("");
    if (data.extracts.empty()) return;
    (*extractItems)[0]->GetComponent<Toggle>()->SetWithoutEvent(true);
    UpdateExtractDetails(data.extracts.begin()->first);
}

/// Updates the pane, but not during a payment: that lowers the balance, which would then seem insufficient.
void SelectExtractPanel::OnSecond() {
    if (!data.extracts.empty() && !getBtn->IsBusy()) UpdateExtractDetails(mainExtractId);
}

void SelectExtractPanel::CreateExtractList() {
    extractItems->Show<MysteryboxExtractPrefab>(
        data.extracts, [this](MysteryboxExtractPrefab& tile, const auto& price) {
            tile.AssignExtractData(price.first, price.second,
                                   [this](const std::string& assetId) { UpdateExtractDetails(assetId); });
        });
}

void SelectExtractPanel::UpdateExtractDetails(const std::string& assetId) {
    mainExtractId = assetId;
    const Shared<AssetDetails> asset = AllAssetsData::instance()->GetAssetDetails(assetId);
    const int price = *FindIn(data.extracts, assetId);
    const bool isEnough = asset->availableBalance > price;
    getBtn->object().SetActive(isEnough);
    insufficientBtn->object().SetActive(!isEnough);
    insufficientText->SetText(isEnough ? "" : fmt::format("You Don't have sufficient {}s", asset->name));
    for (const Ref<Text>& label : {getforText, getforText_insuff}) {
        label->SetText(fmt::format("GET FOR {} {}s", price, asset->name));
    }
}

Task<> SelectExtractPanel::OpenClaimPanel() {
    const int box = data.id, level = data.level;
    const auto reply = co_await MysteryboxPanel::instance()->orders.Send(
        [box, asset = mainExtractId] { return HV_Requests::instance()->PostClaimMysteryBox(box, asset); },
        "No answer came. If your box was opened, its reward is in your barn.");
    if (!reply.success || !reply.result) co_return PopupPanel::ShowToast(reply.statusMessage);
    const MysteryboxReward& reward = *reply.result;
    if (PanelRegistry::IsOpen(PanelNames::MINING))
        BoxOpeningPanel::instance()->AssignDataRewardCard(reward, level);
    else  // the mining panel was closed meanwhile
        PopupPanel::ShowToast(fmt::format("Your mystery box had {} {}.", reward.qty, DetailsOf(reward.id)->name),
                              PopupMessageType::SUCCESS);
}

}  // namespace harvale
