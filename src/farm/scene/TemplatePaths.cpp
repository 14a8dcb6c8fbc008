#include "farm/scene/TemplatePaths.h"

#include <algorithm>

#include "engine/scene/SceneFile.h"

namespace harvale {
namespace {

struct TemplateName {
    std::string_view assetId, file;
};

constexpr TemplateName names[] = {
    {"scl", "CropLand_small"},
    {"ocl", "CropLand"},
    {"oclt", "CropLand_trial"},
    {"fcl", "CropLand_4_3"},
    {"at", "AppleTree"},
    {"ort", "OrangeTree"},
    {"bt", "BananaTree"},
    {"sw", "SmallWell"},
    {"well", "Well"},
    {"lake", "Lake"},
    {"spw", "SolarPanel"},
    {"wtw", "Turbine"},
    {"house0", "SuperHero Shed Lv0"},
    {"house1", "SuperHero Shed Lv1"},
    {"house2", "SuperHero Shed Lv2"},
    {"house3", "SuperHero Shed Lv3"},
    {"weed", "weeds_03"},
    {"axed", "Axe_Decor"},
    {"bbd", "BalckBull_Decor"},
    {"bhd", "BirdHouse_Decor"},
    {"cfbd", "CornFlower_Decor"},
    {"fend", "Fence1_Decor"},
    {"fen2d", "Fence2_Decor"},
    {"hhpd", "HamHockPig_Decor"},
    {"hend", "Hen_Decor"},
    {"mpd", "MilkyPep_Decor"},
    {"mgd", "MountainGoat_Decor"},
    {"hlcd", "HighLandCow_Decor"},
    {"scd", "Scarecrow_Decor"},
    {"sfbd", "SunFlower_Decor"},
    {"wwd", "WindWheel_Decor"},
    {"ewbd", "WoodbaordEgg_Decor"},
    {"fwbd", "WoodbaordFur_Decor"},
    {"mwbd", "WoodbaordMilk_Decor"},
    {"wwbd", "WoodbaordWhool_Decor"},
};

}  // namespace

HARVALE_DEFINE_COMPONENT(TemplatePaths, Component, farmTemplatePath, coFarmTemplatePath)

Ref<GameObject> TemplatePaths::GetTemplateObject(std::string_view assetId, bool isCoFarmVisit) {
    const auto found = std::find_if(std::begin(names), std::end(names),
                                    [assetId](const TemplateName& name) { return name.assetId == assetId; });
    if (found == std::end(names)) return {};
    return SceneFile::Template((isCoFarmVisit ? coFarmTemplatePath : farmTemplatePath) + std::string(found->file));
}

}  // namespace harvale
