#include "superhero/panel/ShPowerDescriptions.h"

#include "session/AssetIds.h"

namespace harvale {

std::string_view ShortPowerText(std::string_view heroId) {
    constexpr struct {
        std::string_view hero, text;
    } powers[] = {
        {AssetIds::CHICHU, "Boost power production"}, {AssetIds::SUPER_SUNNY, "Auto-feed animals"},
        {AssetIds::WATERL, "Boost water production"}, {AssetIds::BLOOSM, "Auto-feed animals"},
        {AssetIds::GREEN, "Boost crop production"},   {AssetIds::HEALER, "Recover animal health"},
    };
    for (const auto& power : powers) {
        if (power.hero == heroId) return power.text;
    }
    return "";
}

}  // namespace harvale
