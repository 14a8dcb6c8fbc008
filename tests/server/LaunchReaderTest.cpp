#include "server/LaunchReader.h"

#include <gtest/gtest.h>

#include "LaunchSample.h"

namespace harvale {
namespace {

JsonValue LaunchReply() {
    return *JsonValue::Parse(launchData);
}

std::optional<LaunchData> ReadWith(const char* setting, JsonValue value) {
    JsonValue reply = LaunchReply(), settings = reply["settings"];
    settings.Set(setting, std::move(value));
    reply.Set("settings", settings);
    return ReadLaunchData(reply);
}

TEST(LaunchReaderTest, ReadsRulesAndSettings) {
    const std::optional<LaunchData> data = ReadLaunchData(LaunchReply());
    ASSERT_TRUE(data);
    EXPECT_EQ(data->timeConfig.currentTime, "2024-05-01 10:00:00");
    EXPECT_EQ(data->feedConfigNew.at(0).takes.sun.at(0).count.Text(), "1.5");
    EXPECT_TRUE(data->storages.empty());
    const Settings& settings = data->settings;
    EXPECT_EQ(settings.youtube_tutorials.list.at(0).title, "First");
    EXPECT_EQ(settings.superhero_config.terms.at(0).points.at(0).text, "A \"quoted\" word");
    EXPECT_EQ(settings.in_app_communications_enabled, 1);
    EXPECT_EQ(settings.pro_mix_config.recipeId, 4);
    EXPECT_EQ(settings.mill_fee_currency, "hvx");
    EXPECT_EQ(settings.featuresEnabled_config.asset_mining, 1);
    EXPECT_FALSE(settings.maintenanceLaunchConfig);
    EXPECT_FALSE(settings.kyc_enabled);
}

TEST(LaunchReaderTest, ASettingMayStandThereAsATextEvenAnEscapedOne) {
    const std::string plain = LaunchReply()["settings"]["web_view_urls"].ToJson();
    const std::string quoted = JsonValue(plain).ToJson(), escaped = quoted.substr(1, quoted.size() - 2);
    for (const std::string& text : {plain, escaped}) {
        const std::optional<LaunchData> data = ReadWith("web_view_urls", text);
        ASSERT_TRUE(data) << text;
        EXPECT_EQ(data->settings.web_View_Urls.terms, "Say \"yes\"");
        EXPECT_EQ(data->settings.web_View_Urls.exchange, "https://e");
    }
    const auto accents = ReadWith("web_view_urls", R"({\"terms\":\"caf\u00e9 \ud83d\ude00 it\'s\"})");
    ASSERT_TRUE(accents);
    EXPECT_EQ(accents->settings.web_View_Urls.terms, "café 😀 it's");
}

TEST(LaunchReaderTest, FailsWithoutWhatTheGameNeeds) {
    const JsonValue reply = LaunchReply();
    for (const auto& [name, value] : reply["settings"].Members()) {
        EXPECT_FALSE(ReadWith(name.c_str(), nullptr)) << name;
    }
    for (const auto& [name, value] : std::initializer_list<std::pair<const char*, JsonValue>>{
             {"gc_conversion_enabled", true},
             {"show_next_produce_at", "soon"},
             {"top_assets", "<html>"},
             {"top_assets", R"({\"assets\":\"\u00e9\u12)"},
             {"maintenance", "on"},
             {"fishingConfig", JsonValue::Object{{"enabled", "no"}}}}) {
        EXPECT_FALSE(ReadWith(name, value)) << name;
    }
    EXPECT_FALSE(ReadLaunchData(JsonValue::Object()));
    EXPECT_FALSE(ReadLaunchData("text"));
}

TEST(LaunchReaderTest, SwitchesThatMayBeMissing) {
    EXPECT_TRUE(ReadWith("kyc_enabled", 1)->settings.kyc_enabled);
    EXPECT_FALSE(ReadWith("kyc_enabled", 2)->settings.kyc_enabled);
    EXPECT_EQ(ReadWith("maintenance", JsonValue::Object{{"enabled", 1}})->settings.maintenanceLaunchConfig->enabled, 1);
    EXPECT_FALSE(ReadWith("maintenance", "")->settings.maintenanceLaunchConfig);
}

}  // namespace
}  // namespace harvale
