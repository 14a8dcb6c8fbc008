#include "engine/audio/SoundFile.h"

#include "engine/audio/OggStream.h"

namespace harvale {
namespace {

constexpr uint32_t samplesPerSecond = OggStream::framesPerSecond;
constexpr uint32_t bytesPerMoment = 2 * sizeof(float);

/// Header of a .wav file with floating-point samples.
struct Header {
    char riff[4] = {'R', 'I', 'F', 'F'};
    uint32_t bytesBehind;
    char wave[8] = {'W', 'A', 'V', 'E', 'f', 'm', 't', ' '};
    uint32_t formatSize = 16;
    uint16_t format = 3, channelCount = 2;
    uint32_t momentsPerSecond = samplesPerSecond, bytesPerSecond = samplesPerSecond * bytesPerMoment;
    uint16_t momentSize = bytesPerMoment, bitsPerSample = 32;
    char data[4] = {'d', 'a', 't', 'a'};
    uint32_t byteCount;
};
static_assert(sizeof(Header) == 44);

}  // namespace

SoundFile::SoundFile(const std::string& folder, const std::string& path)
    : AudioDevice(folder), file(path, std::ios::binary) {
    WriteHeader();
}

SoundFile::~SoundFile() {
    file.seekp(0);
    WriteHeader();
}

void SoundFile::WriteHeader() {
    const Header header{.bytesBehind = byteCount + uint32_t(sizeof(Header)) - 8, .byteCount = byteCount};
    file.write(reinterpret_cast<const char*>(&header), sizeof header);
}

AudioDevice::Voice SoundFile::StartFile(const std::string&, const std::string& path, float volume, bool isLooping) {
    return mixer.Start(path, volume, isLooping);
}

void SoundFile::Advance(double seconds) {
    secondsLeft += seconds;
    const int count = int(secondsLeft * samplesPerSecond);
    secondsLeft -= double(count) / samplesPerSecond;
    stereo.resize(2 * size_t(count));
    mixer.Mix(stereo.data(), count);
    file.write(reinterpret_cast<const char*>(stereo.data()), std::streamsize(count) * bytesPerMoment);
    byteCount += uint32_t(count) * bytesPerMoment;
}

}  // namespace harvale
