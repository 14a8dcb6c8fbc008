#include "server/Deployment.h"

#include <cstdlib>

#include "engine/base/Log.h"
#include "engine/net/Url.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

Deployment current;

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

void Deployment::Override(const std::string& file) {
    if (const std::optional<std::string> text = ReadFile(file)) {
        const std::optional<JsonValue> document = JsonValue::Parse(*text);
        if (!document || !ReadRecord(this, Fields(), *document, {})) Log::Error("{} is no settings file", file);
    }
    for (const FieldInfo& field : Fields().fields) {
        const char* value = std::getenv(("HARVALE_" + ToUpper(field.name)).c_str());
        if (value) *static_cast<std::string*>(field.In(static_cast<void*>(this))) = value;
    }
}

}  // namespace harvale
