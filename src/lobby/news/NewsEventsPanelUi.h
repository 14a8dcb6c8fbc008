#pragma once
/// The news panel: news and events from the server, and notices about the player's farm, which wait here until he has
/// dealt with them. The bells in the lobby and on the farm open it. To add a notice, use the popup service:
///
///     PopupPanel::instance()->AddPopupMessageToQueue({.message = "Your barn is full", .title = "A REMINDER"});

#include <functional>
#include <vector>

#include "core/Panel.h"
#include "core/PopupMessage.h"
#include "engine/scene/Singletons.h"
#include "engine/ui/Toggle.h"
#include "lobby/news/NewsTab.h"
#include "server/records/WorldData.h"

namespace harvale {

class NewsEventItem;

class NewsEventsPanelUi : public SingletonMono<NewsEventsPanelUi, Panel> {
    HARVALE_COMPONENT(NewsEventsPanelUi)
public:
    // Each opens the panel at one of its tabs.
    void OpenNewsPanel() { OpenAt(newsBtn); }
    void OpenEventsPanel() { OpenAt(eventsBtn); }
    void OpenFarmPanel() { OpenAt(farmNotificationsBtn); }

    /// Fills the open tab. Asks the server for the news until it has sent some.
    void SetupData();

    void AddFarmNotification(const PopupMessage& notice);
    void AddFarmActionNotification(const FarmActionNotice& notice);
    void RemoveFarmNotification(Ref<GameObject> row);
    int GetFarmNotificationCount() const { return farmNotificationCount; }

    Event<> onNotificationArrived;
    Event<> onNotificationCountChanged;

protected:
    void OnStart() override;
    void OnOpened() override;

private:
    void OpenAt(const Ref<Toggle>& tab);
    Task<> Load(Ref<NewsTab> tab);
    Ref<NewsEventItem> AddRow();
    void Announce(const Ref<NewsEventItem>& notice);
    void RemoveNotices(const std::function<bool(const NewsEventItem&)>& isToGo);
    void ShowFarmNotificationCount();

    Needed<Toggle> newsBtn, eventsBtn, farmNotificationsBtn;
    std::vector<Ref<NewsTab>> serverTabs;
    std::vector<Ref<Button>> reloadBtns, backToFarmBtns;
    std::vector<NewsEvent> newsEventsList;

    Needed<GameObject> farmNotificationHolder, farmTabEmpty, countHolder;
    Needed<Text> farmCountTxt;
    int farmNotificationCount = 0;
};

}  // namespace harvale
