// Assets that can stand on a farm have their templates, and all animals have all animations.

#include <filesystem>

#include "engine/scene/SceneFile.h"
#include "engine/world/Animator.h"
#include "farm/grid/StandsOnGrid.h"
#include "farm/scene/TemplatePaths.h"
#include "host/TestHost.h"
#include "session/AssetInfo.h"

namespace harvale {
namespace {

TEST(TemplatesTest, AssetsLeadToTheirTemplatesOnOwnAndVisitedFarms) {
    TestHost host;
    struct Case {
        const char* assetId;
        const char* name;
        AssetType type;
        int cells;
    };
    const Ref<TemplatePaths> paths = TemplatePaths::instance();
    for (const Case& wanted : {Case{"scl", "CropLand_small", AssetType::Crop, 2},
                               {"ocl", "CropLand", AssetType::Crop, 3},
                               {"oclt", "CropLand_trial", AssetType::Crop, 3},
                               {"fcl", "CropLand_4_3", AssetType::Crop, 4},
                               {"at", "AppleTree", AssetType::Crop, 4},
                               {"bt", "BananaTree", AssetType::Crop, 4},
                               {"lake", "Lake", AssetType::storageStructure, 4},
                               {"weed", "weeds_03", AssetType::Weed, 1},
                               {"house2", "SuperHero Shed Lv2", AssetType::House, 5},
                               {"wwbd", "WoodbaordWhool_Decor", AssetType::decor, 1}}) {
        for (const bool isVisit : {false, true}) {
            const Ref<GameObject> found = paths->GetTemplateObject(wanted.assetId, isVisit);
            ASSERT_TRUE(found) << wanted.assetId;
            EXPECT_EQ(found->name(), wanted.name);
            EXPECT_EQ(found->GetComponent<PlacedAsset>()->info.type, wanted.type) << wanted.assetId;
            const Ref<StandsOnGrid> grid = found->GetComponent<StandsOnGrid>();
            EXPECT_EQ(bool(grid), !isVisit) << "visitors move nothing: " << wanted.assetId;
            if (grid) EXPECT_EQ(int(grid->carpetArea) + 1, wanted.cells) << wanted.assetId;
        }
    }
    for (const char* none : {"house", "cos", "pc", ""}) EXPECT_FALSE(paths->GetTemplateObject(none, false)) << none;
}

TEST(TemplatesTest, EveryAnimalHeroAndPetKnowsAllMoves) {
    TestHost host;
    int count = 0;
    for (const auto& entry : std::filesystem::directory_iterator("scenes/farm/animals")) {
        const std::string assetId = entry.path().stem();
        if (assetId == "farmer") continue;
        const Ref<GameObject> animal = SceneFile::Template("farm/animals/" + assetId);
        const auto moves = Animation::Load(animal->GetComponent<Animator>()->Name());
        ASSERT_TRUE(moves) << assetId;
        for (const char* trigger : {"Idle1", "Idle2", "Walk_slow", "Walk_fast", "Run", "Pick", "Drop", "Eat_bucket",
                                    "Eat_ground", "Tap", "Dance"}) {
            EXPECT_TRUE(moves->UsesTrigger(trigger)) << assetId << " " << trigger;
        }
        ++count;
    }
    EXPECT_EQ(count, 52) << "34 animals, 15 heroes and 3 pets";
}

}  // namespace
}  // namespace harvale
