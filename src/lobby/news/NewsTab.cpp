#include "lobby/news/NewsTab.h"

#include <algorithm>

#include "core/HV_Timer.h"
#include "lobby/ShowOnly.h"
#include "lobby/news/NewsEventItem.h"
#include "server/records/WorldData.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(NewsTab, Component, kind, rows, tabLoader, tabReload, tabEmpty)

void NewsTab::ShowOnly(const Ref<GameObject>& part) {
    harvale::ShowOnly(part, {Ref<GameObject>(rows->object()), tabLoader, tabReload, tabEmpty});
}

void NewsTab::ShowLoading() {
    ShowOnly(tabLoader);
}

void NewsTab::ShowFailure() {
    ShowOnly(tabReload);
}

void NewsTab::Show(const std::vector<NewsEvent>& newsEvents) {
    std::vector<NewsEvent> shown;
    std::ranges::copy_if(newsEvents, std::back_inserter(shown), [this](const NewsEvent& item) {
        return item.type == kind && HV_Timer::instance()->GetCurrentTimeDiffInMin(item.endTime) <= 0;
    });
    rows->Show<NewsEventItem>(shown, [](NewsEventItem& row, const NewsEvent& item) { row.InitNewsEventsItem(item); });
    ShowOnly(shown.empty() ? tabEmpty : Ref<GameObject>(rows->object()));
}

}  // namespace harvale
