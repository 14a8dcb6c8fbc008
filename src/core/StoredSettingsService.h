#pragma once
/// The device's stored settings, for counters and flags. Changes are written to the disk later;
/// `Services::Settings().Save()` does it at once.

#include <string>

#include "engine/scene/Singletons.h"

namespace harvale {

class StoredSettingsService : public Singleton<StoredSettingsService> {
    HARVALE_COMPONENT(StoredSettingsService)
public:
    /// Creates the service at the first call.
    static Ref<StoredSettingsService> instance();

    int GetIntValue(const std::string& name) const;  ///< 0 when absent
    void SetIntValue(const std::string& name, int value);
    void IncrementInt(const std::string& name, int value);
    std::string GetStringValue(const std::string& name) const;  ///< "" when absent
    void SetStringValue(const std::string& name, const std::string& value);
};

}  // namespace harvale
