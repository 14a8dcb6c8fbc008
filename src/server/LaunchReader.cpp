/*
 * Turns the launch reply into a LaunchData record, or into nothing when a needed part is missing
 * or unreadable. ReadLaunchData decodes the outer record, then ReadSettings fills its settings by
 * name through a SettingsReader, which remembers whether a read failed. A setting can arrive as
 * JSON inside a text with its quotes escaped once more; Unescape and TakeCharacterCodes undo that
 * layer for a second attempt.
 */
#include "server/LaunchReader.h"

#include "engine/base/Log.h"
#include "server/ServerCall.h"

namespace harvale {
namespace {

/// Removes codes such as "\u00e9\ud83d" from the start of the text and returns their characters.
std::string TakeCharacterCodes(std::string_view& text) {
    size_t length = 0;
    // Stops at the text's end, which may cut a code off.
    while (text.substr(length).starts_with("\\u")) length = std::min(length + 6, text.size());
    const std::optional<JsonValue> characters = JsonValue::Parse("\"" + std::string(text.substr(0, length)) + "\"");
    text.remove_prefix(length);
    return characters ? characters->AsText() : "";
}

/// Replaces each backslash escape by the character that it stands for.
std::string Unescape(std::string_view text) {
    constexpr std::string_view letters = "nrtbf", meanings = "\n\r\t\b\f";
    std::string plain;
    while (!text.empty()) {
        // Must come before the general case, which would drop the backslash and keep a plain u.
        if (text.starts_with("\\u")) {
            plain += TakeCharacterCodes(text);
            continue;
        }
        // Doubles as the index of the character to take, 1 after a backslash and otherwise 0. A
        // lone backslash at the end counts as plain.
        const bool isEscaped = text.size() > 1 && text[0] == '\\';
        const char letter = text[isEscaped];
        const size_t index = isEscaped ? letters.find(letter) : std::string_view::npos;
        // For \t the index is 2, which gives a tab; for \" nothing is found and the quote itself
        // is added.
        plain += index == std::string_view::npos ? letter : meanings[index];
        text.remove_prefix(isEscaped ? 2 : 1);
    }
    return plain;
}

// Reads settings one by one and carries on after a failure, so that one launch can log several
// problems.
class SettingsReader {
public:
    explicit SettingsReader(const JsonValue& source) : source(source) {}

    bool HasAll() const { return hasAll; }

    /// Reads a required setting.
    template <class T>
    void Read(const char* name, T& setting, Decoder decoder = Decoder::Mapping) {
        const JsonValue& member = source[name];
        if (member.IsNull()) return Miss(name, "is missing");
        // An empty text counts as present and leaves the setting at the value it already has.
        if (!IsEmptyText(member) && !ReadText(&setting, TypeOf<T>(), member, RulesOf(decoder)))
            Miss(name, "cannot be read");
    }

    /// Reads an optional setting.
    template <class T>
    void Read(const char* name, Maybe<T>& setting, Decoder decoder = Decoder::Mapping) {
        const JsonValue& member = source[name];
        // A missing optional setting is fine, but one that is present goes through the required
        // overload, so unreadable content still makes HasAll false.
        if (!member.IsNull() && !IsEmptyText(member)) Read(name, setting.emplace(), decoder);
    }

private:
    static bool IsEmptyText(const JsonValue& member) { return member.IsText() && member.AsText().empty(); }

    /// Unescapes only a text that can't be parsed as it is: valid JSON may hold escaped quotes.
    static bool ReadText(void* setting, const FieldType& type, const JsonValue& member, const ReadRules& rules) {
        if (ReadDocument(setting, type, member, rules)) return true;
        // For example, {\"a\":1} can't be parsed above and becomes {"a":1} here.
        return member.IsText() && ReadDocument(setting, type, Unescape(member.AsText()), rules);
    }

    void Miss(const char* name, const char* problem) {
        Log::Error("The launch setting \"{}\" {}", name, problem);
        hasAll = false;
    }

    const JsonValue& source;
    bool hasAll = true;
};

bool ReadSettings(Settings& settings, const JsonValue& source) {
    SettingsReader reader(source);
    // The field's type picks the overload: a Maybe field may be absent, any other must be there.
    reader.Read("web_view_urls", settings.web_View_Urls);
    reader.Read("youtube_tutorials", settings.youtube_tutorials.list);
    reader.Read("superhero_config", settings.superhero_config);
    reader.Read("trial_assets_config", settings.trial_assets_config);
    reader.Read("trial_mills_config", settings.trial_mills_config);
    reader.Read("rateus_config", settings.rateus_config);
    reader.Read("in_app_communications_enabled", settings.in_app_communications_enabled);
    reader.Read("history_urls", settings.history_urls);
    reader.Read("show_next_produce_at", settings.show_next_produce_at);
    reader.Read("store_urls", settings.store_urls);
    reader.Read("referral_details", settings.referral_details);
    reader.Read("top_assets", settings.top_assets);
    reader.Read("breed_feed_config", settings.breed_feed_config);
    reader.Read("pro_mix", settings.pro_mix_config);
    reader.Read("gc_conversion_enabled", settings.gc_conversion_enabled);
    reader.Read("special_event_config", settings.special_event_config);
    reader.Read("features_enabled", settings.featuresEnabled_config);
    reader.Read("spin_wheel_config", settings.spinWheelLaunch_config, Decoder::Full);
    reader.Read("billboard_settings", settings.billboard_settings);
    reader.Read("feed_pause_config", settings.feed_pause_config);
    reader.Read("water_storage_power_config", settings.water_storage_power_config);
    reader.Read("mill_power_config", settings.mill_power_config);
    reader.Read("lubricant_power_config", settings.lubricant_power_config);
    reader.Read("custom_notification", settings.custom_notification);
    reader.Read("fishingConfig", settings.fishingConfig, Decoder::Full);
    reader.Read("gameThemeEvent", settings.gameThemeEvent);
    reader.Read("maintenance", settings.maintenanceLaunchConfig, Decoder::Full);
    reader.Read("minigame_cooldown", settings.minigame_cooldown);

    // Read as an optional number, so only 1 turns kyc_enabled on; 0, 2, an absent value or an
    // empty text leave it off.
    Maybe<int> identityCheck;
    reader.Read("kyc_enabled", identityCheck);
    settings.kyc_enabled = identityCheck == 1;
    settings.mill_fee_currency = source["mill_fee_currency"].Text();
    // The fee currency bypasses the reader, so its presence is checked here as well.
    return reader.HasAll() && !source["mill_fee_currency"].IsNull();
}

}  // namespace

std::optional<LaunchData> ReadLaunchData(const JsonValue& data) {
    std::optional<LaunchData> launchData = DecodeMapping<LaunchData>(data);
    // The settings are written into the decoded record, so decoding comes first. One failed
    // setting discards the whole record.
    if (!launchData || !ReadSettings(launchData->settings, data["settings"])) return std::nullopt;
    return launchData;
}

}  // namespace harvale
