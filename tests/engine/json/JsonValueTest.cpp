#include "engine/json/JsonValue.h"

#include <gtest/gtest.h>

namespace harvale {
namespace {

TEST(JsonValue, WritesBackWhatItRead) {
    for (const char* text : {R"({"z":1,"a":[true,false,null],"m":{"x":-2.5,"y":""}})", "[]", "{}", "[[],{}]",
                             R"("é\"\\\n\u0001")", "9007199254740993", "-0.1", "1e+300", "0.00001", "100000"}) {
        const std::optional<JsonValue> value = JsonValue::Parse(text);
        ASSERT_TRUE(value) << text;
        EXPECT_EQ(value->ToJson(), text);
        EXPECT_EQ(JsonValue(*value), *value);
    }
}

TEST(JsonValue, ReadsOtherSpellings) {
    const std::pair<const char*, const char*> cases[] = {
        {" { \"a\" :\t[ 1 ,\n2 ] } ", R"({"a":[1,2]})"},
        {"\xEF\xBB\xBF[1]", "[1]"},
        {R"("\u00e9\ud83d\ude00\/")", "\"é😀/\""},
        {R"("\ud83dx")", "\"\uFFFDx\""},
        {"1.0", "1"},
        {"99999999999999999999", "1e+20"},
    };
    for (const auto& [text, written] : cases) {
        const std::optional<JsonValue> value = JsonValue::Parse(text);
        ASSERT_TRUE(value) << text;
        EXPECT_EQ(value->ToJson(), written);
    }
}

TEST(JsonValue, RefusesWhatIsNoJson) {
    for (const char* text :
         {"",   " ", "{",  "[1,]",   "{\"a\"}",  "{\"a\":}", "{,}",       "[1 2]", "nul",        "<html>", "01",
          "1.", "-", "+1", "\"open", "\"a\nb\"", R"("\x")",  R"("\u12")", "1 1",   "{\"a\":1}}", "1e999",  "NaN"}) {
        std::string error;
        EXPECT_FALSE(JsonValue::Parse(text, &error)) << text;
        EXPECT_FALSE(error.empty());
    }
    std::string error;
    JsonValue::Parse("{\"a\": 1,\n \"b\" 2}", &error);
    EXPECT_EQ(error, "Line 2, column 6: syntax error.");
    // Deeply nested input must not overflow the stack.
    EXPECT_FALSE(JsonValue::Parse(std::string(1'000'000, '[')));
}

TEST(JsonValue, TextIsWhatAPersonReads) {
    const std::pair<JsonValue, const char*> cases[] = {
        {"plain \"text\"", "plain \"text\""},
        {true, "True"},
        {false, "False"},
        {12.5, "12.5"},
        {3, "3"},
        {nullptr, ""},
        {*JsonValue::Parse("{\"a\": [1, \"b\"]}"), R"({"a":[1,"b"]})"},
    };
    for (const auto& [value, text] : cases) EXPECT_EQ(value.Text(), text);
}

TEST(JsonValue, EditsKeepTheOrder) {
    JsonValue value;
    value.Set("b", 1);
    value.Set("a", JsonValue::List{1, "x"});
    value.Set("b", 2);
    value.EditMembers()[1].second.EditItems().push_back(nullptr);
    EXPECT_EQ(value.ToJson(), R"({"b":2,"a":[1,"x",null]})");
    EXPECT_EQ(value.ToJson(2), "{\n  \"b\": 2,\n  \"a\": [\n    1,\n    \"x\",\n    null\n  ]\n}");
    EXPECT_EQ(value["b"], 2.0);
    EXPECT_TRUE(value["missing"]["deeper"].IsNull());
    EXPECT_EQ(value["a"].Items()[1].AsText(), "x");
    EXPECT_EQ(value["a"].AsInteger(7), 7);
    value = JsonValue(value["a"].Items()[1]);  // assigns the value a part of itself
    EXPECT_EQ(value, "x");
}

}  // namespace
}  // namespace harvale
