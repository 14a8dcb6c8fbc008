// What the buttons of popups and notices do, such as opening a panel.

#include "core/HV_Core.h"
#include "core/PanelRegistry.h"
#include "core/PopupPanel.h"
#include "core/WebView.h"
#include "core/constants/PanelNames.h"
#include "core/ports/Animals.h"
#include "core/ports/Buying.h"
#include "core/ports/Crops.h"
#include "core/ports/LaunchFacts.h"
#include "core/ports/News.h"
#include "core/ports/Profile.h"

namespace harvale {
namespace {

struct ActionButton {
    const char* caption;
    void (*act)(PopupPanel&, const std::string& asset);
};

ActionButton ButtonFor(PopupActionType type) {
    using Panel = PopupPanel;
    using Asset = const std::string&;
    switch (type) {
        case PopupActionType::INFO:
            return {"Got it!", [](Panel& popup, Asset) { popup.Close(); }};
        case PopupActionType::VIEW:
            return {"View Now", [](Panel& popup, Asset view) { popup.ViewAction(view); }};
        case PopupActionType::BUY:
            return {"Get Now >>", [](Panel& popup, Asset asset) { popup.BuyAction(asset); }};
        case PopupActionType::FEED:
            return {"Feed Now", [](Panel& popup, Asset) { popup.FeedAction(); }};
        case PopupActionType::GROW:
            return {"Grow Now", [](Panel& popup, Asset) { popup.GrowAction(); }};
        case PopupActionType::GRIND:
            return {"Grind Now", [](Panel& popup, Asset) { popup.GrindAction(); }};
        case PopupActionType::CONVERT:
            return {"Convert Now", [](Panel& popup, Asset) { popup.ConvertAction(); }};
        case PopupActionType::SELL:
            return {"Sell Now", [](Panel& popup, Asset asset) { popup.SellAction(asset); }};
        case PopupActionType::BARN:
            return {"Visit Barn", [](Panel& popup, Asset) { popup.VisitBarnAction(); }};
        case PopupActionType::INVITE:
            return {"Invite Now", [](Panel& popup, Asset) { popup.InviteAction(); }};
        case PopupActionType::LEARN:
            return {"Learn More", [](Panel& popup, Asset page) { popup.LearnAction(page); }};
        case PopupActionType::START_KYC:
            return {"Start KYC", [](Panel& popup, Asset) {
                        profilePort.openAccount();
                        popup.Close();
                    }};
        default:
            return {"", nullptr};
    }
}

}  // namespace

void PopupPanel::SetAction(Ref<Button> btn, PopupActionType actionType, const std::string& asset, Ref<GameObject> card,
                           bool isQueue) {
    const ActionButton action = ButtonFor(actionType);
    btn->SetCaption(action.caption);
    btn->onClick.RemoveAll();
    if (!action.act) return;
    Listen(btn->onClick, [this, act = action.act, asset] { act(*this, asset); });
    if (actionType == PopupActionType::START_KYC) return;
    Listen(btn->onClick, [this, card, isQueue] { DeletePopupCard(card, isQueue); });
    if (isQueue && actionType != PopupActionType::INFO) {
        btn->onClick.Add([] { PanelRegistry::Close(PanelNames::NEWS); });
    }
}

void PopupPanel::DeletePopupCard(Ref<GameObject> card, bool isQueue) {
    if (!card) return;
    if (isQueue)
        newsPort.removeFarmNotification(card);
    else
        GameObject::Destroy(card);
}

void PopupPanel::ViewAction(const std::string& view) {
    Close();
    if (view == "GuideBook") PanelRegistry::Open(PanelNames::HOW_TO_PLAY);
}

void PopupPanel::LearnAction(const std::string& page) {
    Close();
    if (page == "AnimalHealth" && WebView::exists()) WebView::instance()->OpenAnimalHealthPage();
}

void PopupPanel::LearnAction(PopupActionType actionType) {
    Close();
    static const std::unordered_map<PopupActionType, size_t> videoOfAction{{PopupActionType::GROW, 0},
                                                                           {PopupActionType::FEED, 2},
                                                                           {PopupActionType::GRIND, 3},
                                                                           {PopupActionType::SELL, 6},
                                                                           {PopupActionType::CONVERT, 7}};
    const auto video = videoOfAction.find(actionType);
    const std::vector<std::string>& addresses = launchFacts->tutorialVideos;
    if (video != videoOfAction.end() && video->second < addresses.size()) HV_Core::OpenLink(addresses[video->second]);
}

void PopupPanel::BuyAction(const std::string& asset) {
    Close();
    if (asset == "GcConvert")
        PanelRegistry::Open(PanelNames::MINING);
    else if (asset == "Store")
        PanelRegistry::Open(PanelNames::SHOP);
    else if (asset != "Exchange")
        buyingPort.buyAsset(asset);
    else if (WebView::exists())
        WebView::instance()->OpenExchangePage();
}

void PopupPanel::SellAction(const std::string& asset) {
    Close();
    buyingPort.buyAsset(asset);
}

void PopupPanel::GrowAction() {
    Close();
    cropsPort.growCrops();
}

void PopupPanel::FeedAction() {
    Close();
    animalsPort.feedAnimals();
}

void PopupPanel::GrindAction() {
    Close();
    PanelRegistry::Open(PanelNames::FEED_MILL);
}

void PopupPanel::ConvertAction() {
    Close();
    PanelRegistry::Open(PanelNames::MINING);
}

void PopupPanel::VisitBarnAction() {
    Close();
    PanelRegistry::Open(PanelNames::BARN);
}

void PopupPanel::InviteAction() {
    Close();
    PanelRegistry::Open(PanelNames::INVITE);
}

}  // namespace harvale
