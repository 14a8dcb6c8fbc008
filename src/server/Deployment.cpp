#include "server/Deployment.h"

#include <fmt/format.h>

#include <cstdlib>
#include <filesystem>

#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

Deployment current;

/// Has an address wherever other installations must have one, too.
Deployment Example() {
    Deployment example = Deployment::OnOneServer("https://farm.example");
    example.shortLinkService = example.pushSite = example.prod_Domain;
    return example;
}

/// Checks one setting, and adds the slash that an address may lack at its end. Returns what is wrong, as in "needs a
/// text", or "".
std::string Check(const FieldInfo& setting, JsonValue& value) {
    static const Deployment example = Example();
    const std::string& usual = *static_cast<const std::string*>(setting.In(&example));
    std::string text;
    if (!setting.type->Read(&text, value, {})) return "needs a text";
    const std::optional<Url> usualUrl = Url::Parse(usual), url = Url::Parse(text);
    const bool mayBeEmpty = !setting.name.ends_with("_Domain");  // the game can do without all but its servers
    if (!usualUrl || (text.empty() && mayBeEmpty)) return "";
    if (!url || !url->IsSafe(usualUrl->scheme)) return "needs an address like " + usual;
    if (usual.ends_with('/') && !text.ends_with('/')) value = text + "/";
    return "";
}

/// The object in a JSON file; an empty one when there is no such file. None, with a sentence, when it can't be read, as
/// when a link leads nowhere.
std::optional<JsonValue> ReadObject(const std::string& file, std::string& problem) {
    std::error_code error;
    if (!exists(std::filesystem::symlink_status(file, error))) return JsonValue::Object{};
    std::string reason = "it cannot be opened.";
    std::optional<JsonValue> document;
    if (const std::optional<std::string> text = ReadFile(file)) {
        reason = "it holds no JSON object.";
        document = JsonValue::Parse(*text, &reason);
    }
    if (document && document->IsObject()) return document;
    problem = fmt::format("{} cannot be read: {}", file, reason);
    return std::nullopt;
}

}  // namespace

const Deployment& Deployment::Current() {
    return current;
}

void Deployment::Use(Deployment next) {
    current = std::move(next);
}

Deployment Deployment::OnOneServer(const std::string& origin) {
    const std::string http = origin.ends_with('/') ? origin : origin + "/";
    const std::string socket = http.starts_with("http") ? "ws" + http.substr(4) : http;
    Deployment all;
    all.prod_Domain = all.test_Domain = all.web_prod_Domain = http;
    all.socket_prod_Domain = all.socket_test_Domain = socket;
    all.trc20ValidationApi = http + "wallet/validateaddress?address=";
    all.supportSite = http + "pages/";
    all.chatGroupPage = http + "pages/chatGroup";
    all.ipService = http + "ip";
    all.countryService = http + "geo/";
    all.cardPurchaseTermsUrl = http + "pages/cardTerms";
    if (const std::optional<Url> url = Url::Parse(http)) all.supportMail = "support@" + url->host;
    all.pictureHost = all.linkDomain = http;
    all.appPage = http + "pages/app?id=";
    all.jobsArticle = http + "pages/jobs";
    all.healthArticle = http + "pages/animalHealth";
    return all;
}

std::optional<JsonValue> Deployment::ReadSettings(const std::string& file, std::string& problem) {
    problem.clear();
    const std::optional<JsonValue> document = ReadObject(file, problem);
    if (!document) return std::nullopt;
    JsonValue settings = JsonValue::Object{};
    const auto add = [&](const std::string& title, std::string_view name, JsonValue value) {
        const FieldInfo* setting = Fields().Find(name);
        const std::string fault = setting ? Check(*setting, value) : "is no setting";
        if (!fault.empty()) problem = fmt::format("{} {}.", title, fault);
        settings.Set(name, std::move(value));
    };
    for (const auto& [name, value] : document->Members()) add(file + ": " + name, name, value);
    // The file's settings belong to its server.
    const char* const chosen = std::getenv("HARVALE_PROD_DOMAIN");
    const std::string owner = WithoutSlashes(settings["prod_Domain"].AsText());
    if (chosen && !owner.empty() && owner != WithoutSlashes(chosen)) settings = JsonValue::Object{};
    for (const FieldInfo& setting : Fields().fields) {
        const std::string variable = "HARVALE_" + ToUpper(setting.name);
        if (const char* value = std::getenv(variable.c_str())) add(variable, setting.name, value);
    }
    if (!problem.empty()) return std::nullopt;
    return settings;
}

}  // namespace harvale
