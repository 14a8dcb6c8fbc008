#include "lobby/news/NewsEventsPanelUi.h"

#include "core/AudioManager.h"
#include "engine/scene/SceneFile.h"
#include "lobby/news/NewsEventItem.h"
#include "server/HV_Requests.h"

namespace harvale {
namespace {

constexpr double secondsBetweenLooks = 5;

}  // namespace

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(NewsEventsPanelUi, Panel, (OpenNewsPanel, OpenEventsPanel, OpenFarmPanel),
                                      newsBtn, eventsBtn, farmNotificationsBtn, serverTabs, reloadBtns, backToFarmBtns,
                                      farmNotificationHolder, farmTabEmpty, countHolder, farmCountTxt)

void NewsEventsPanelUi::OnStart() {
    for (const Ref<Toggle>& tab : {Ref<Toggle>(newsBtn), Ref<Toggle>(eventsBtn), Ref<Toggle>(farmNotificationsBtn)}) {
        tab->onChanged.Add([this](bool isOn) {
            if (isOn) SetupData();
        });
    }
    for (const Ref<Button>& button : reloadBtns) button->onClick.Add([this] { SetupData(); });
    for (const Ref<Button>& button : backToFarmBtns) button->onClick.Add([this] { Close(); });
    ShowFarmNotificationCount();
    CallEvery(secondsBetweenLooks, secondsBetweenLooks, [this] { RemoveNotices(&NewsEventItem::IsOver); });
}

void NewsEventsPanelUi::OnOpened() {
    newsBtn->SetWithoutEvent(true);
    SetupData();
}

void NewsEventsPanelUi::OpenAt(const Ref<Toggle>& tab) {
    Open();
    tab->Set(true);
}

// --- What the server writes ------------------------------------------------------------------------------------------

void NewsEventsPanelUi::SetupData() {
    for (const Ref<NewsTab>& tab : serverTabs) {
        if (tab->IsObjectActive()) Run(Load(tab));
    }
}

Task<> NewsEventsPanelUi::Load(Ref<NewsTab> tab) {
    if (!newsEventsList.empty()) co_return tab->Show(newsEventsList);
    tab->ShowLoading();
    const auto reply = co_await HV_Requests::instance()->GetNewsEvents();
    if (!HasObject()) co_return;
    if (reply.success) newsEventsList = reply.result.value_or(std::vector<NewsEvent>());
    // Another load may have brought the list meanwhile.
    if (!reply.success && newsEventsList.empty()) co_return tab->ShowFailure();
    // Fills all tabs: their pictures load before the player opens them.
    for (const Ref<NewsTab>& each : serverTabs) each->Show(newsEventsList);
}

// --- Notices of the farm ---------------------------------------------------------------------------------------------

void NewsEventsPanelUi::AddFarmNotification(const PopupMessage& notice) {
    const Ref<NewsEventItem> row = AddRow();
    row->InitFarmNotificationItem(notice);
    Announce(row);
}

void NewsEventsPanelUi::AddFarmActionNotification(const FarmActionNotice& notice) {
    const Ref<NewsEventItem> row = AddRow();
    row->InitFarmActionNotificationItem(notice);
    Announce(row);
}

/// Adds an empty row at the top of the notices.
Ref<NewsEventItem> NewsEventsPanelUi::AddRow() {
    const Ref<GameObject> row = SceneFile::Make("lobby/news/NoticeRow", farmNotificationHolder);
    row->SetAsFirstSibling();
    return row->GetComponent<NewsEventItem>();
}

/// Counts a new notice and removes an older one with the same text.
void NewsEventsPanelUi::Announce(const Ref<NewsEventItem>& notice) {
    RemoveNotices([&](const NewsEventItem& other) { return notice != &other && other.SaysTheSameAs(*notice); });
    ++farmNotificationCount;
    ShowFarmNotificationCount();
    onNotificationArrived.Raise();
    if (AudioManager::exists()) AudioManager::instance()->Play("notification", 0.7F);
}

void NewsEventsPanelUi::RemoveNotices(const std::function<bool(const NewsEventItem&)>& isToGo) {
    for (GameObject* row : farmNotificationHolder->children()) {
        if (row->IsActiveSelf() && isToGo(*row->GetComponent<NewsEventItem>())) RemoveFarmNotification(row);
    }
}

void NewsEventsPanelUi::RemoveFarmNotification(Ref<GameObject> row) {
    if (!row) return;
    row->SetActive(false);  // makes a second tap in this frame do nothing
    GameObject::Destroy(row);
    if (!row->IsBelow(*farmNotificationHolder)) return;  // a card of `PopupStack`, which isn't counted
    --farmNotificationCount;
    ShowFarmNotificationCount();
}

void NewsEventsPanelUi::ShowFarmNotificationCount() {
    farmTabEmpty->SetActive(farmNotificationCount == 0);
    countHolder->SetActive(farmNotificationCount > 0);
    farmCountTxt->SetText(std::to_string(farmNotificationCount));
    onNotificationCountChanged.Raise();
}

}  // namespace harvale
