#include "server/records/WorldData.h"

#include "server/requests/Rows.h"

namespace harvale {

Reply<GameCountryList> HV_Requests::GetCountryList() {
    return Ask<GameCountryList>(Get(HV_Api::getCountryListUrl), {.auth = Auth::None,
                                                                 .success = "Get country list data success!",
                                                                 .missingPayload = "No country list data found!"});
}

Reply<CityList> HV_Requests::GetCityList(const std::string& country) {
    return Ask<CityList>(Get(HV_Api::getCityListUrl.Query({{"country", country}})),
                         {.auth = Auth::None,
                          .list = "cities",
                          .success = "Get city list data success!",
                          .missingPayload = "No city list data found!"});
}

ListReply<NewsEvent> HV_Requests::GetNewsEvents() {
    return Ask<std::vector<NewsEvent>>(Get(HV_Api::getNewsEventsUrl),
                                       {.auth = Auth::None,
                                        .success = "Get news and events data success!",
                                        .missingPayload = "No news and events data found!"});
}

Reply<TaskListContent> HV_Requests::GetTaskListContent() {
    return Ask<TaskListContent>(Get(HV_Api::getTasksUrl),
                                {.payload = "data.tasks", .success = "Get tasks content success!"});
}

Reply<TutorialContainer> HV_Requests::GetTutorialLinks() {
    return Ask<TutorialContainer>(Get(HV_Api::getTuteUrl), {.auth = Auth::None,
                                                            .decoder = Decoder::Full,
                                                            .success = "Get tutorial links success!",
                                                            .dataMeanSuccess = true,
                                                            .endsSession = false,
                                                            .check = ReplyCheck::EnvelopeOnly});
}

}  // namespace harvale
