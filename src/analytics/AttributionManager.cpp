#include "analytics/AttributionManager.h"

#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "server/Deployment.h"

namespace harvale {
namespace {

InstallAttribution& Service() {
    return *Services::Platform().attribution;
}

TextPairs Texts(const JsonValue::Object& parameters) {
    TextPairs texts;
    for (const auto& [name, value] : parameters) texts.emplace_back(name, value.Text());
    return texts;
}

}  // namespace

void AttributionManager::Start() {
    Service().Start(Deployment::Current().attributionKey, Deployment::Current().appStoreId);
}

void AttributionManager::AddUserId(const std::string& userId, const std::string& emailId) {
    std::vector<std::string> emails;
    if (!emailId.empty()) emails.push_back(emailId);
    Service().SetUser(userId, emails);
}

void AttributionManager::Signup(const JsonValue::Object& evParams) {
    Service().SendEvent("registration", Texts(evParams));
}

void AttributionManager::FeedingAnimals(const JsonValue::Object& evParams) {
    Service().SendEvent("feeding_animals", Texts(evParams));
}

}  // namespace harvale
