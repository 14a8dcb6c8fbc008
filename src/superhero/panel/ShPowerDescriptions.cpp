#include "superhero/panel/ShPowerDescriptions.h"

#include <algorithm>

#include "session/AssetIds.h"

namespace harvale {
namespace {

struct Power {
    std::string_view hero, shortText, longText;
};

const Power& PowerOf(std::string_view heroId) {
    static constexpr Power powers[] = {
        {AssetIds::CHICHU, "Boost power production", "Boost power production by 15%."},
        {AssetIds::SUPER_SUNNY, "Auto-feed animals", "Auto-feed animals."},
        {AssetIds::WATERL, "Boost water production", "Boost water production by 10%."},
        {AssetIds::BLOOSM, "Auto-feed animals", "Auto-feed animals."},
        {AssetIds::GREEN, "Boost crop production", "Boost crop production."},
        {AssetIds::HEALER, "Recover animal health", "Recover animal health by 0.5 daily."},
    };
    static constexpr Power none;
    const Power* found = std::ranges::find(powers, heroId, &Power::hero);
    return found == std::end(powers) ? none : *found;
}

}  // namespace

std::string_view ShortPowerText(std::string_view heroId) {
    return PowerOf(heroId).shortText;
}

std::string_view LongPowerText(std::string_view heroId) {
    return PowerOf(heroId).longText;
}

}  // namespace harvale
