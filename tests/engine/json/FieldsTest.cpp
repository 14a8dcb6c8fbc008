#include "engine/json/Fields.h"
#include "host/ExpectedFault.h"

#include <fmt/format.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace harvale {
namespace {

using testing::ElementsAre;
using testing::Pair;

enum class Mood { Calm, Hungry = 5 };
HARVALE_ENUM(Mood, Calm, Hungry)

struct Animal {
    int64_t id = 0;
    std::string name = "unnamed";
    float weight = 0;
    Mood mood = Mood::Calm;
    bool isFed = false;
    HARVALE_RECORD(Animal, id, name, weight, mood, isFed)
};

struct Shed : Animal {
    std::vector<Animal> animals;
    Animal guard;
    std::optional<int> level;
    OrderedMap<int> counts;
    JsonValue extra;
    DateTime builtAt;
    HARVALE_RECORD_FROM(Shed, Animal, animals, guard, level, counts, extra, builtAt)
};

TEST(Fields, MappingTakesWhatFitsAndKeepsTheRest) {
    const auto shed = DecodeMapping<Shed>(std::string_view(R"({
        "id": "41", "NAME": "other case", "weight": 1.5, "isFed": 1, "mood": "hungry", "unknown": {"a": 1},
        "animals": [{"id": 1}, null, {"id": 2, "name": 7}], "guard": {"name": "Rex"}, "level": 3,
        "counts": {"a": 1}, "extra": 5, "builtAt": "2024-05-01"})"));
    ASSERT_TRUE(shed);
    EXPECT_EQ(shed->id, 41);
    EXPECT_EQ(shed->name, "unnamed");
    EXPECT_EQ(shed->weight, 1.5f);
    EXPECT_EQ(shed->mood, Mood::Hungry);
    EXPECT_TRUE(shed->isFed);
    ASSERT_EQ(shed->animals.size(), 2u);
    EXPECT_EQ(shed->animals[1].name, "7");
    EXPECT_EQ(shed->guard.name, "Rex");
    EXPECT_EQ(shed->level, 3);
    // `DecodeMapping` ignores maps, dates and members of type `JsonValue`.
    EXPECT_TRUE(shed->counts.empty());
    EXPECT_TRUE(shed->extra.IsNull());
    EXPECT_TRUE(shed->builtAt.IsEarliest());
}

TEST(Fields, MappingKeepsDefaultsOfWrongKindsAndSaysSo) {
    const CapturedLog log;
    const auto animal =
        DecodeMapping<Animal>(std::string_view(R"({"id":2.5,"name":{"a":1},"weight":null,"isFed":"maybe"})"));
    ASSERT_TRUE(animal);
    EXPECT_EQ(animal->id, 0);
    EXPECT_EQ(animal->name, "unnamed");
    EXPECT_THAT(log.lines,
                ElementsAre("Animal.id cannot be read from a number", "Animal.name cannot be read from an object",
                            "Animal.isFed cannot be read from a text"));
}

TEST(Fields, NoRecordFromOtherThings) {
    for (const char* text : {"", "null", "[]", "<html>", "5"}) {
        EXPECT_FALSE(DecodeMapping<Animal>(std::string_view(text))) << text;
        EXPECT_FALSE(DecodeFull<Animal>(std::string_view(text))) << text;
    }
    EXPECT_FALSE(DecodeMapping<Animal>(JsonValue()));
}

TEST(Fields, FullSerializerFillsEverything) {
    const auto shed = DecodeFull<Shed>(std::string_view(R"({
        "ID": 3, "guard": {"name": "Rex"}, "level": null, "counts": {"z": 1, "a": 2, "n": null}, "extra": {"k": [1]},
        "animals": [null, {"mood": 5}], "builtAt": "2024-05-01T10:20:30.500Z"})"));
    ASSERT_TRUE(shed);
    EXPECT_EQ(shed->id, 3);
    EXPECT_EQ(shed->name, "");  // a missing member is empty, not "unnamed" as in a new record
    EXPECT_EQ(shed->guard.name, "Rex");
    EXPECT_FALSE(shed->level);
    EXPECT_THAT(shed->counts, ElementsAre(Pair("z", 1), Pair("a", 2), Pair("n", 0)));
    EXPECT_EQ(shed->extra.ToJson(), R"({"k":[1]})");
    ASSERT_EQ(shed->animals.size(), 1u);
    EXPECT_EQ(shed->animals[0].mood, Mood::Hungry);
    EXPECT_EQ(shed->builtAt, DateTime(2024, 5, 1, 10, 20, 30).AddSeconds(0.5));
}

TEST(Fields, FullSerializerRefusesWrongKinds) {
    for (const char* text :
         {R"({"id":"x"})", R"({"animals":{}})", R"({"animals":[{"name":[]}]})", R"({"counts":{"a":"b"}})"}) {
        EXPECT_FALSE(DecodeFull<Shed>(std::string_view(text))) << text;
    }
    EXPECT_THAT(*DecodeFull<std::vector<int>>(std::string_view("[1,\"2\"]")), ElementsAre(1, 2));
}

struct Price {
    Decimal each = 9;
    HARVALE_RECORD(Price, each)
};

TEST(Fields, PricesReadAsTheyAreWritten) {
    for (const auto& [sent, read] : {std::pair("1.2", "1.2"),
                                     {"0.30000000000000004", "0.3"},
                                     {R"("0.05")", "0.05"},
                                     {"3.0", "3"},
                                     {"null", "9"}}) {
        const auto price = DecodeMapping<Price>(fmt::format(R"({{"each":{}}})", sent));
        ASSERT_TRUE(price) << sent;
        EXPECT_EQ(price->each.Text(), read) << sent;
    }
    EXPECT_EQ(Encode(Price{Decimal(0.25) * 10}).ToJson(), R"({"each":2.5})");
}

TEST(Fields, WritesDeclaredOrderWithoutBlanks) {
    Shed shed;
    shed.id = 4;
    shed.weight = 0.1f;
    shed.animals.resize(1);
    shed.counts = {{"b", 1}, {"a", 2}};
    shed.builtAt = DateTime(2024, 5, 1, 10, 20, 30).AddSeconds(0.5);
    const std::string plain = R"("name":"unnamed","weight":0,"mood":0,"isFed":false})";
    EXPECT_EQ(Encode(shed).ToJson(),
              R"({"id":4,"name":"unnamed","weight":0.1,"mood":0,"isFed":false,"animals":[{"id":0,)" + plain +
                  R"(],"guard":{"id":0,)" + plain +
                  R"(,"level":null,"counts":{"b":1,"a":2},"extra":null,"builtAt":"2024-05-01T10:20:30.500Z"})");
}

}  // namespace
}  // namespace harvale
