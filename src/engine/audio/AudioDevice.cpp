#include "engine/audio/AudioDevice.h"

#include <unistd.h>

#include "engine/audio/SilentAudioDevice.h"
#include "engine/audio/SoundCard.h"
#include "engine/base/Log.h"

namespace harvale {

std::unique_ptr<AudioDevice> AudioDevice::Open(const std::string& folder) {
    std::string problem;
    if (std::unique_ptr<AudioDevice> card = SoundCard::Open(folder, problem)) return card;
    Log::Warning("The game stays silent: {}", problem);
    return std::make_unique<SilentAudioDevice>(folder);
}

AudioDevice::Voice AudioDevice::Start(const std::string& clip, float volume, bool isLooping) {
    const std::string path = folder + "/" + clip + ".ogg";
    if (access(path.c_str(), R_OK) == 0) return StartFile(clip, path, volume, isLooping);
    if (missingClips.insert(clip).second) Log::Error("There is no sound {}", path);
    return 0;
}

}  // namespace harvale
