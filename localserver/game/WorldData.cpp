// What is the same for everybody: launch data, countries, news, texts.

#include "localserver/base/SeedData.h"
#include "localserver/game/Handlers.h"

namespace localserver::world {
namespace {

/// Settings that are sent as a text with JSON in it, unlike all others. The game reads both forms.
constexpr std::string_view settingsSentAsText[] = {"superhero_config", "history_urls", "store_urls"};

Json Settings(const World& world) {
    const Json& rules = SeedData("rules");
    Json settings = SeedData("launch")["settings"];
    settings.Set("breed_feed_config", rules["breedFeedRecipe"]).Set("pro_mix", rules["energyRecipe"]);
    settings = world.Filled(settings);
    for (const std::string_view name : settingsSentAsText) settings.Set(name, settings[name].Write());
    return settings;
}

}  // namespace

HttpReply GetLaunchData(Call& call) {
    const Json& rules = SeedData("rules");
    Json data = {{"timeConfig", {{"todayName", call.world.time.DayName()}, {"currentTime", call.world.time.Text()}}}};
    data.Set("cropConfigV2", {{"landCrops", rules["landCrops"]},
                              {"treeCrops", rules["treeCrops"]},
                              {"grindings", Shown(rules["grindings"].Items())}});
    data.Set("feedConfigNew", rules["feeds"]).Set("storages", rules["storages"]);
    for (const auto& [name, value] : call.world.Filled(SeedData("launch")).Members()) data.Set(name, value);
    return Success(data.Set("settings", Settings(call.world)));
}

HttpReply GetCountries(Call&) {
    return Success({{"countries", SeedData("world")["countries"]}});
}

HttpReply GetCities(Call& call) {
    const std::string country = call.Text("country");
    return Success({{"country", country}, {"cities", Json(SeedData("world")["cities"][country].Items())}});
}

HttpReply GetNews(Call& call) {
    return Success(call.world.Filled(SeedData("world")["news"]));
}

HttpReply GetTaskTexts(Call& call) {
    return Success({{"tasks", call.world.Filled(SeedData("world")["tasks"])}});
}

HttpReply GetTutorials(Call& call) {
    return Success({{"list", call.world.Filled(SeedData("launch")["settings"]["youtube_tutorials"])}});
}

}  // namespace localserver::world
