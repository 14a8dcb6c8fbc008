#pragma once
/// The device's stored settings for parts that count and remark things by the way. Nothing is written to the disk at
/// once; whoever needs that asks `Services::Settings()` to save.

#include <string>

#include "engine/scene/Singletons.h"

namespace harvale {

class StoredSettingsService : public Singleton<StoredSettingsService> {
    HARVALE_COMPONENT(StoredSettingsService)
public:
    /// Made at the first use.
    static Ref<StoredSettingsService> instance();

    int GetIntValue(const std::string& name) const;  ///< 0 when absent
    void SetIntValue(const std::string& name, int value);
    void IncrementInt(const std::string& name, int value);
    std::string GetStringValue(const std::string& name) const;  ///< "" when absent
    void SetStringValue(const std::string& name, const std::string& value);
};

}  // namespace harvale
