#include "core/StoredSettingsService.h"

#include "engine/host/Services.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(StoredSettingsService, Component)

Ref<StoredSettingsService> StoredSettingsService::instance() {
    if (!exists()) GameObject::Create("StoredSettings")->AddComponent<StoredSettingsService>();
    return Singleton::instance();
}

int StoredSettingsService::GetIntValue(const std::string& name) const {
    return Services::Settings().GetInteger(name);
}
void StoredSettingsService::SetIntValue(const std::string& name, int value) {
    Services::Settings().SetInteger(name, value);
}
void StoredSettingsService::IncrementInt(const std::string& name, int value) {
    SetIntValue(name, GetIntValue(name) + value);
}
std::string StoredSettingsService::GetStringValue(const std::string& name) const {
    return Services::Settings().GetText(name);
}
void StoredSettingsService::SetStringValue(const std::string& name, const std::string& value) {
    Services::Settings().SetText(name, value);
}

}  // namespace harvale
