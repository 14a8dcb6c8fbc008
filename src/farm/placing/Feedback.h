#pragma once
/// Sounds and vibrations for what the player does on the farm, unless he has switched them off.

#include "core/AudioManager.h"
#include "core/constants/StoredSettingsConst.h"
#include "engine/host/Services.h"
#include "engine/platform/Platform.h"
#include "engine/storage/SettingsStore.h"

namespace harvale {

class Feedback {
public:
    static void PlaySound(const std::string& id, float volume) {
        if (AudioManager::exists()) AudioManager::instance()->Play(id, volume);
    }
    static void Vibrate() {
        if (HasHaptics()) Services::Platform().haptics->Vibrate();
    }
    /// Short, light vibration. Only on phones, as browsers can't do that.
    static void LightImpact() {
        if (HasHaptics() && Services::Options().IsOnPhone()) Services::Platform().haptics->LightImpact();
    }

private:
    static bool HasHaptics() {
        return Services::Settings().GetInteger(StoredSettingsConst::IS_HAPTIC_FEEDBACK_MUTED) != 1;
    }
};

}  // namespace harvale
