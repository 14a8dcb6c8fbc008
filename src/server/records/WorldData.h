#pragma once
/// What belongs to no single farm: countries, news, texts of the task list, tutorial videos.

#include <string>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

struct Country {
    std::string country;
    bool serviceable = false;  ///< players from this country need the identity check to withdraw money

    HARVALE_RECORD(Country, country, serviceable)
};

struct GameCountryList {
    std::vector<Country> countries;

    HARVALE_RECORD(GameCountryList, countries)
};

struct City {
    std::string city, lat, lng;

    HARVALE_RECORD(City, city, lat, lng)
};

struct CityList {
    std::string country;
    std::vector<City> cities;

    HARVALE_RECORD(CityList, country, cities)
};

struct NewsEvent {
    int id = 0;
    std::string header, subText, infoUrl, redirectUrl, image;
    std::string type;  ///< "news" or "events"
    std::string endTime;

    HARVALE_RECORD(NewsEvent, id, header, subText, infoUrl, redirectUrl, image, type, endTime)
};

/// Texts for one kind of task, with "{0}" and "{1}" in place of names.
struct TaskContent {
    std::string iconUrl;  ///< when empty the asset's own picture shows
    std::string title, buttonText;
    std::vector<std::string> message;  ///< one of them is picked

    HARVALE_RECORD(TaskContent, iconUrl, title, buttonText, message)
};

struct TaskListContent {
    TaskContent feeding, deployingCrops, deployWater, deployPower, collectingWater, collectingPower, planting,
        wateringCrop, wateringTrees, harvestingCrop, harvestingFruits, grinding, singleAssetBurn;

    HARVALE_RECORD(TaskListContent, feeding, deployingCrops, deployWater, deployPower, collectingWater, collectingPower,
                   planting, wateringCrop, wateringTrees, harvestingCrop, harvestingFruits, grinding, singleAssetBurn)
};

struct TutorialItem {
    std::string title, subTitle, videoUrl, imageUrl, duration;

    HARVALE_RECORD(TutorialItem, title, subTitle, videoUrl, imageUrl, duration)
};

struct TutorialContainer {
    std::vector<TutorialItem> list;

    HARVALE_RECORD(TutorialContainer, list)
};

}  // namespace harvale
