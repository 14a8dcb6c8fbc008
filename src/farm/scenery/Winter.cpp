#include "farm/scenery/Winter.h"

#include <unordered_map>

#include "engine/draw/Palette.h"
#include "server/records/LaunchData.h"
#include "session/AllAssetsData.h"

namespace harvale {
namespace {

uint32_t Packed(std::string_view color) {
    return PackColor(Palette::Get(color));
}

/// Lightness of a packed colour. Its green channel is close enough.
float LightnessOf(uint32_t color) {
    return float(color >> 8 & 255);
}

}  // namespace

bool Winter::IsNow() {
    const Shared<LaunchData> launchData = AllAssetsData::exists() ? AllAssetsData::instance()->launchData : nullptr;
    return launchData && launchData->settings.gameThemeEvent && launchData->settings.gameThemeEvent->christmas == 1;
}

std::string Winter::ModelFor(std::string_view plant) {
    if (plant.starts_with("flower")) return "tuft";
    return plant == "pine" ? "pineSnowy" : std::string(plant);
}

/// Colours the grass like snow, with a blue shade where it was darker.
void Winter::CoverGrass(Mesh& grass) {
    const Color snow = Palette::Get("snow");
    const float light = LightnessOf(Packed("grassLight")), dark = LightnessOf(Packed("grassDark"));
    for (MeshVertex& corner : grass.EditVertices()) {
        const float shade = std::clamp((light - LightnessOf(corner.color)) / (light - dark), 0.0F, 1.0F);
        corner.color =
            PackColor({snow.r * (1 - 0.17F * shade), snow.g * (1 - 0.1F * shade), snow.b * (1 - 0.03F * shade)});
    }
}

/// Gives all leaves the colours of snowy pines.
void Winter::CoverLeaves(Mesh& plants) {
    const std::unordered_map<uint32_t, uint32_t> colors{
        {Packed("leaf"), Packed("pine")}, {Packed("leafDark"), Packed("pine")}, {Packed("leafLight"), Packed("snow")}};
    for (MeshVertex& corner : plants.EditVertices()) {
        const auto covered = colors.find(corner.color);
        if (covered != colors.end()) corner.color = covered->second;
    }
}

}  // namespace harvale
