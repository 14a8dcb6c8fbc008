#include "engine/draw/ModelLibrary.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/draw/Palette.h"
#include "host/ExpectedFault.h"

namespace harvale {
namespace {

const char* const models = R"({
  "wheel": {
    "solids": [{"shape": "box", "size": [1, 1, 1], "position": [2, 0.5, 0], "rotation": [0, 0, 0], "colour": "wood"}],
    "parts": [
      {"name": "rod", "pivot": [2, 1, 0], "solids": [
        {"shape": "box", "size": [0.2, 1, 0.2], "position": [2, 1.5, 0], "rotation": [0, 0, 90], "colour": "steel"}]},
      {"name": "tip", "pivot": [2, 2, 1], "on": "rod"}]},
  "large": {"base": "wheel", "colours": {"wood": "steel", "steel": "wood"}, "scale": 2,
    "solids": [{"shape": "box", "size": [1, 1, 1], "position": [0, 5, 0], "rotation": [0, 0, 0], "colour": "wood"}],
    "parts": [{"name": "rod", "solids": [
      {"shape": "box", "size": [1, 1, 1], "position": [2, 1, 0], "rotation": [0, 0, 0], "colour": "wood"}]}]},
  "larger": {"base": "large", "scale": 2},
  "bent": {"base": "wheel", "pose": {"rod": [0, 0, 90]}},
  "back": {"base": "bent", "pose": {"rod": [0, 0, 0], "": [0, 180, 0]}},
  "circle": {"base": "circle"},
  "orphan": {"base": "nobody"},
  "broken": {"solids": [{"shape": "box", "size": }]}
})";

uint32_t FirstColor(const Mesh& mesh) {
    return mesh.Vertices()[0].color;
}

TEST(ModelLibrary, BuildsPartsAroundTheirPivots) {
    ModelLibrary library(models);
    const auto model = library.Find("wheel");
    ASSERT_TRUE(model);
    EXPECT_EQ(library.Find("wheel"), model);
    EXPECT_EQ(model->body->Box(), (Bounds{{-2.5F, 0, -0.5F}, {-1.5F, 1, 0.5F}}));
    const ModelPart& rod = *model->FindPart("rod");
    EXPECT_EQ(rod.pivot, Vec3(-2, 1, 0));
    EXPECT_NEAR(rod.mesh->Box().Size().x, 1, 1e-5F);
    EXPECT_NEAR(rod.mesh->Box().Center().y, 0.5F, 1e-5F);
    const ModelPart& tip = *model->FindPart("tip");
    EXPECT_EQ(tip.mesh, nullptr);
    EXPECT_EQ(&model->parts[tip.carrier], &rod);
    EXPECT_EQ(model->PlaceOnCarrier(tip), Vec3(0, 1, 1));
    EXPECT_EQ(model->FindPart("nothing"), nullptr);
    EXPECT_EQ(model->whole->Indices().size(), 2 * 36);
}

TEST(ModelLibrary, VariesItsModels) {
    ModelLibrary library(models);
    const auto large = library.Find("large"), larger = library.Find("larger");
    ASSERT_TRUE(large && larger);
    EXPECT_EQ(FirstColor(*large->body), PackColor(Palette::Get("steel")));
    EXPECT_EQ(FirstColor(*large->parts[0].mesh), PackColor(Palette::Get("wood")));
    EXPECT_EQ(large->parts[0].pivot, Vec3(-4, 2, 0));
    EXPECT_EQ(large->parts[0].mesh->Indices().size(), 2 * 36);
    EXPECT_EQ(large->body->Box(), (Bounds{{-5, 0, -1}, {1, 11, 1}}));
    EXPECT_EQ(larger->Box().max, large->Box().max * 2.0F);
}

TEST(ModelLibrary, StandsStillInItsPose) {
    ModelLibrary library(models);
    const auto wheel = library.Find("wheel"), bent = library.Find("bent"), back = library.Find("back");
    EXPECT_NEAR(glm::distance(bent->Box().max, Vec3(-1.4F, 1.5F, 0.5F)), 0, 1e-4F) << "turned to its left, which is -x";
    EXPECT_EQ(bent->FindPart("rod")->mesh->Box(), wheel->FindPart("rod")->mesh->Box()) << "moving parts are as ever";
    EXPECT_NEAR(back->Box().max.x, -wheel->Box().min.x, 1e-4F);
    EXPECT_NEAR(back->Box().max.y, wheel->Box().max.y, 1e-4F);
}

TEST(ModelLibrary, HasNoneForWhatItCannotBuild) {
    ModelLibrary library(models);
    for (const char* name : {"nobody", "circle", "orphan", "broken", ""})
        EXPECT_EQ(library.Find(name), nullptr) << name;
    EXPECT_TRUE(ModelLibrary::Load("/nowhere.json").Names().empty());
    EXPECT_TRUE(ModelLibrary("{\"a\": {\"b").Names().empty());
}

TEST(ModelLibrary, BuildsEveryModelOfTheGame) {
    const CapturedLog log;
    ModelLibrary library = ModelLibrary::Load("assets/models/models.json");
    const std::vector<std::string> names = library.Names();
    EXPECT_FALSE(names.empty());
    for (const std::string& name : names) {
        const auto model = library.Find(name);
        ASSERT_TRUE(model) << name;
        EXPECT_FALSE(model->whole->IsEmpty()) << name;
    }
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

}  // namespace
}  // namespace harvale
