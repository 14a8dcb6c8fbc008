#pragma once
/// The card beside a farm object that explains it: what it costs, what it yields, and the rules that it follows. It
/// opens from the object's menu.

#include <set>

#include "core/widgets/CardList.h"
#include "core/widgets/PriceChange.h"
#include "economy/info/ObjectInfo.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Button.h"
#include "farm/placing/DragRotHandler.h"
#include "farm/placing/FarmCard.h"
#include "session/Shared.h"

namespace harvale {

class InfoPanelUI : public SingletonMono<InfoPanelUI> {
    HARVALE_COMPONENT(InfoPanelUI)
public:
    /// True for fields, trees, producers, sheds and the superhero house.
    static bool HasInfo(const DragRotHandler& object);
    void OpenPanel(Ref<GameObject> object);
    void CloseInfoPanel() { card->Hide(); }
    bool isOpened() const { return card->IsShown(); }

protected:
    void OnClaimed() override;
    void OnStart() override;
    void OnLateFrame() override;

private:
    void LoadAssetValue(const AssetDetails& asset, const std::string& nameForPrice);
    Routine ShowPriceLater();
    void OpenCreateAssetMenu();

    Needed<FarmCard> card;
    Needed<Text> assetNameText;
    Needed<GameObject> tradeContent;  ///< the part about the price; hidden for sheds and the house
    Needed<Image> assetImage;
    Needed<Text> assetNameForPrice, assetPriceText;
    Needed<PriceChange> assetTradeValueTxt;
    Needed<CardList> facts;
    Needed<Text> assetNotes;
    Needed<GameObject> buttons;
    Needed<Button> buyBtn, CreateBtn, closeButton;

    Shared<AssetDetails> seletectedAsset;
    std::set<ObjectInfo::Kind> shownKinds;  // kinds whose price was shown before
};

}  // namespace harvale
