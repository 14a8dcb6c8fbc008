#include "EndpointRow.h"
#include "server/records/Fishing.h"
#include "server/records/MiniGames.h"
#include "server/records/Rewards.h"
#include "server/records/WorldData.h"

namespace harvale {

// clang-format off
std::vector<EndpointRow> GameRows() {
    using enum Sender;
    return {
        {ASK(PostMinigameInitScore("bait")), "POST api/v1/game/initScore", Player, "type=bait", Data(R"({"rowId":"315"})"),
         "Init score successfully!", "315",
         {.needsData = true}},
        {ASK(PostFishingScoreData({}, "120", 5, 7)), "POST api/v1/game/leaderboard", Player, "data=*&rowId=5&log=%5B%5D", Data(R"({"isQuest":true,"quest":{"win":true,"reward":"key"}})"),
         "", R"({"isQuest":true,"quest":{"win":true,"reward":"key"}})"},
        {ASK(PostSeedDropScoreData("20", "95", 0, 1)), "POST api/v1/game/sg/leaderboard", Player, "data=*", Data(R"({"isQuest":true,"quest":{"win":true,"reward":"key"}})"),
         "", R"({"isQuest":true,"quest":{"win":true,"reward":"key"}})"},
        {ASK(PostWhackAMoleScoreData("20", "95", -3, 1)), "POST api/v1/game/wam/leaderboard", Player, "data=*&rowId=-3", Data(R"({"isQuest":true,"quest":{"win":true,"reward":"key"}})"),
         "", R"({"isQuest":true,"quest":{"win":true,"reward":"key"}})"},
        {ASK(GetMiniGameCooldownData()), "GET api/v1/game/minigame/cooldown", Player, "", Data(R"({"bait":{"max":3,"current":1,"buy_hvx":0.5},"wam":{"enabled":true}})"),
         "Get minigame cooldown data success!", R"({"bait":{"max":3,"current":1,"buy_hvx":0.5},"wam":{"enabled":true}})"},
        {ASK(BuyMinigameCooldown("wam")), "POST api/v1/game/minigame/cooldown-buy", Player, "type=wam", Data(),
         "Bought minigame cooldown successfully!", ""},
        {ASK(GetSeedDropLeaderBoardData()), "GET api/v1/game/sg/leaderboard?limit=10", Player, "", Data(R"({"leaderboard":[{"rank":1,"member_id":7,"reward":2.5}],"topScore":{"score":20,"member_id":7}})"),
         "Get Seeding LeaderBoard Result success!", R"({"leaderboard":[{"rank":1,"member_id":7,"reward":2.5}],"topScore":{"score":20,"member_id":7}})"},
        {ASK(GetWhackAMoleLeaderboardData()), "GET api/v1/game/wam/leaderboard?limit=10", Player, "", Data(R"({"leaderboard":[{"rank":1,"member_id":7,"reward":2.5}],"topScore":{"score":20,"member_id":7}})"),
         "Get wam LeaderBoard Result success!", R"({"leaderboard":[{"rank":1,"member_id":7,"reward":2.5}],"topScore":{"score":20,"member_id":7}})"},
        {ASK(GetFishingLeaderBoardData(10)), "GET api/v1/game/leaderboard?limit=10", Player, "", Data(R"({"bait":{"leaderboard":[{"rank":1,"at":"2024-05-01","tournament_id":4}]},"speed":{"topScore":{"member_id":7,"score":30},"tournament":{"winnings":[60,40]}},"totalWinnings":2.5})"),
         "Get Fishing LeaderBoard Result success!", R"({"bait":{"leaderboard":[{"rank":1,"tournament_id":null}],"topScore":{"member_id":0,"score":0}},"speed":{"topScore":{"member_id":7,"score":30},"tournament":{"winnings":[60,40]}},"totalWinnings":2.5})",
         {.tellsMoreThanLists = true}},
        {ASK(GetFishingHistoryData()), "GET api/v1/game/leaderboard-wins", Player, "", Data(R"({"gameHistory":{"bait":[{"rank":1,"at":"2024-05-01T10:00:00Z","reward":"5"}],"speed":[]}})"),
         "Get Fishing History Result success!", R"({"bait":[{"rank":1,"at":"2024-05-01T10:00:00.000Z","reward":"5"}],"speed":[]})",
         {.tellsMoreThanLists = true}},
        {ASK(GetSpeedFishingTournament(true)), "GET api/v1/game/fishing/speed?pay", Player, "", Data(R"({"joined":true,"tournament":{"id":4,"pool":100}})"),
         "Get Speed Fishing Tournament Result success!", R"({"joined":true,"tournament":{"id":4,"pool":100}})"},
        {ASK(CheckFishingTourCode("A/B 1")), "GET api/v1/game/fishing/tournament/join/A%2FB%201", Player, "", Data(),
         "Get Fishing Tournament code Check success!", ""},
        {ASK(GetFishingTourValidity("42")), "GET api/v1/game/fishing/tournament/42?check", Player, "", Data(),
         "Get Fishing Tournament Check success!", ""},
        {ASK(GetFishingTourLboardDetails("42")), "GET api/v1/game/fishing/tournament/42?leaderboard&limit=10", Player, "", Data(R"({"leaderboard":[{"rank":1,"tournament_id":42}],"winners":[{"rank":1,"reward":5}],"currency":"hvx"})"),
         "Get Fishing Current Tournament Details success!", R"({"leaderboard":[{"rank":1,"tournament_id":42}],"winners":[{"rank":1,"reward":5}],"currency":"hvx"})",
         {.tellsMoreThanLists = true}},
        {ASK(GetFishingTourList()), "GET api/v1/game/fishing/tournaments", Player, "", Data(R"({"tournamentList":[{"id":4,"key":"AB","winnings":[60,40],"partner":{"x":1}}]})"),
         "Get Fishing Tournament Details List success!", R"({"tournamentList":[{"id":4,"key":"AB","winnings":[60,40],"partner":{"x":1}}]})"},
        {ASK(GetSpinWheelAssets()), "GET api/v1/game/spin_config", Player, "", Data(R"({"assetList":[{"id":"fcl","iconUrl":"u"}],"historyId":315,"spinLeft":1})"),
         "Get spin wheel data success!", R"({"assetList":[{"id":"fcl","iconUrl":"u"}],"historyId":315,"spinLeft":1})",
         {.tellsMoreThanLists = true}},
        {ASK(GetSpinWheelResult("315")), "GET api/v1/game/spin_result?id=315", Player, "", Data(R"({"id":315,"quantity":2,"asset":"blnt"})"),
         "Get Spinwheel Result success!", R"({"id":315,"quantity":2,"asset":"blnt"})"},
        {ASK(BuySpinWheel()), "GET api/v1/game/buy_spin", Player, "", Data(R"({"assetList":[{"id":"fcl","iconUrl":"u"}],"historyId":315,"spinLeft":1})"),
         "Get Spin success!", R"({"assetList":[{"id":"fcl","iconUrl":"u"}],"historyId":315,"spinLeft":1})",
         {.tellsMoreThanLists = true}},
        {ASK(GetSeasonalEventQuestsData()), "GET api/v1/game/quests", Player, "", Data(R"({"quests":[{"id":2,"rewardsWon":["key"],"games":[{"mini_game_id":1,"extras":{"a":{"name":"n"}}}]}],"miniGames":[{"id":1,"name":"Fishing"}]})"),
         "Get seasonal event quests data success!", R"({"miniGames":[{"id":1,"name":"Fishing"}],"quests":[{"id":2,"rewardsWon":["key"],"games":[{"mini_game_id":1,"extras":{"a":{"name":"n"}}}]}]})"},
        {ASK(PostClaimForSeasonalEventQuest(2)), "POST api/v1/game/quest_claim", Player, "id=2", Data(R"({"x":1})"),
         "Done successfull....!", "",
         {.endsSession = false}},
        {ASK(GetMysteryboxData()), "GET api/v1/game/mystery_box_config", Player, "", Data(R"({"mysBoxData":[{"id":1,"level":2,"extracts":{"cmilk":5,"hvx":1},"rewards":[{"id":"fcl","qty":2}]}]})"),
         "Get mysterybox data success!", R"({"mysBoxData":[{"id":1,"level":2,"extracts":{"cmilk":5,"hvx":1},"rewards":[{"id":"fcl","qty":2}]}]})"},
        {ASK(PostClaimMysteryBox(1, "cmilk")), "POST api/v1/game/mystery_box_result", Player, "id=1&extract=cmilk", Data(R"({"id":"fcl","qty":2})"),
         "Done successfull....!", R"({"id":"fcl","qty":2})",
         {.endsSession = false}},
        {ASK(GetCountryList()), "GET api/v2/game/country", None, "", Data(R"({"countries":[{"country":"India","serviceable":true}]})"),
         "Get country list data success!", R"({"countries":[{"country":"India","serviceable":true}]})",
         {.withoutData = "No country list data found!"}},
        {ASK(GetCityList("Sri Lanka")), "GET api/v1/game/city?country=Sri%20Lanka", None, "", Data(R"({"country":"Sri Lanka","cities":[{"city":"Kandy","lat":"7.29"}]})"),
         "Get city list data success!", R"({"country":"Sri Lanka","cities":[{"city":"Kandy","lat":"7.29"}]})",
         {.withoutData = "No city list data found!"}},
        {ASK(GetNewsEvents()), "GET api/v1/game/news_events", None, "", Data(R"([{"id":1,"type":"news"},{"id":2,"type":"events"}])"),
         "Get news and events data success!", R"([{"id":1,"type":"news"},{"id":2,"type":"events"}])",
         {.withoutData = "No news and events data found!"}},
        {ASK(GetTaskListContent()), "GET api/v1/game/tasks", Player, "", Data(R"({"tasks":{"feeding":{"title":"Feed {0}","message":["a","b"]}}})"),
         "Get tasks content success!", R"({"feeding":{"title":"Feed {0}","message":["a","b"]}})",
         {.tellsMoreThanLists = true}},
        {ASK(GetTutorialLinks()), "GET api/v1/youtube_tutorials", None, "", Data(R"({"list":[{"title":"T","videoUrl":"u"}]})"),
         "Get tutorial links success!", R"({"list":[{"title":"T","videoUrl":"u"}]})",
         {.reactsToErrors = false, .endsSession = false, .trustsData = true}},
    };
}
// clang-format on

}  // namespace harvale
