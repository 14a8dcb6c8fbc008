#include "economy/info/InfoPanelUI.h"

#include "core/ImageLoadHelper.h"
#include "core/PanelRegistry.h"
#include "core/constants/BillboardPanelCodeConst.h"
#include "core/ports/Buying.h"
#include "engine/ui/Pointer.h"
#include "farm/placing/AssetOptionsUi.h"
#include "session/AllAssetsData.h"
#include "session/WaysToBuy.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(InfoPanelUI, Component, card, assetNameText, tradeContent, assetImage, assetNameForPrice,
                         assetPriceText, assetTradeValueTxt, facts, assetNotes, buttons, buyBtn, CreateBtn, closeButton)

bool InfoPanelUI::HasInfo(const DragRotHandler& object) {
    return ObjectInfo::KindOf(object.object()) != ObjectInfo::Kind::None;
}

void InfoPanelUI::OnClaimed() {
    PanelRegistry::Add(
        *this,
        {.isOpen = [this] { return isOpened(); }, .close = [this] { CloseInfoPanel(); }, .refusesActionPopups = true});
}

void InfoPanelUI::OnStart() {
    closeButton->onClick.Add([this] { CloseInfoPanel(); });
    buyBtn->onClick.Add([this] { GoAndBuy(seletectedAsset->id, cardWays); });
    CreateBtn->onClick.Add([this] { OpenCreateAssetMenu(); });
}

void InfoPanelUI::OnLateFrame() {
    if (isOpened() && Pointer::IsPressedBeside()) CloseInfoPanel();
}

void InfoPanelUI::OpenPanel(Ref<GameObject> object) {
    AssetOptionsUi::instance()->CloseAssetOptions();
    const ObjectInfo about = ObjectInfo::Of(*object);
    const std::string& assetId = object->GetComponent<PlacedAsset>()->info.id;
    const bool isSold = about.kind != ObjectInfo::Kind::Shed && about.kind != ObjectInfo::Kind::House;
    seletectedAsset = isSold ? AllAssetsData::instance()->GetAssetDetails(assetId) : nullptr;
    assetNameText->SetText(about.title);
    assetNotes->SetText(about.notes);
    assetNotes->object().SetActive(!about.notes.empty());
    facts->object().SetActive(!about.facts.empty());
    facts->Show<PictureFact>(about.facts, [](PictureFact& line, const Fact& fact) { line.Show(fact); });
    tradeContent->SetActive(bool(seletectedAsset));
    buttons->SetActive(seletectedAsset && CanBuy(seletectedAsset->id, cardWays));
    card->ShowAt(object);
    if (!seletectedAsset) return;
    LoadAssetValue(*seletectedAsset, about.kind == ObjectInfo::Kind::Producer ? about.title : assetId);
    if (shownKinds.insert(about.kind).second) StartRoutine(ShowPriceLater());
}

void InfoPanelUI::LoadAssetValue(const AssetDetails& asset, const std::string& nameForPrice) {
    const InfoPrice price = InfoPrice::Of(asset);
    ImageLoadHelper::LoadImage(asset.image, assetImage, 0, true);
    assetNameForPrice->SetText(nameForPrice);
    assetPriceText->SetText(price.price);
    if (price.change.empty() || PriceChange::ValueOf(price.change) != 0)
        assetTradeValueTxt->Show(price.change);
    else
        assetTradeValueTxt->ShowWithoutSign(price.change);
    CreateBtn->object().SetActive(PanelRegistry::CanOpen(BillboardPanelCodeConst::ASSET_MINING));
}

/// Hides the price for 1.5 s when a kind of object is explained for the first time since the farm was loaded.
Routine InfoPanelUI::ShowPriceLater() {
    constexpr double secondsWithoutPrice = 1.5;
    const auto show = [this](bool isShown) {
        for (const Ref<Component>& part :
             {Ref<Component>(assetNameForPrice), Ref<Component>(assetPriceText), Ref<Component>(assetTradeValueTxt)}) {
            part->object().SetActive(isShown);
        }
    };
    show(false);
    co_await Seconds(secondsWithoutPrice);
    show(true);
}

void InfoPanelUI::OpenCreateAssetMenu() {
    const std::string assetId = seletectedAsset->id;
    CloseInfoPanel();
    buyingPort.mineAsset(assetId);
}

}  // namespace harvale
