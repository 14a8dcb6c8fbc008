#include "engine/audio/OggStream.h"

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

namespace harvale {

/// The library's own record, which must not move once it is open.
struct OggStream::File {
    OggVorbis_File vorbis{};
    ~File() { ov_clear(&vorbis); }
};

OggStream::OggStream(const std::string& path) : file(std::make_unique<File>()) {
    const bool isReadable = ov_fopen(path.c_str(), &file->vorbis) == 0;
    if (!isReadable || ov_info(&file->vorbis, -1)->rate != framesPerSecond) file.reset();
}

OggStream::~OggStream() = default;

double OggStream::Seconds() const {
    return file ? ov_time_total(&file->vorbis, -1) : 0;
}

int OggStream::AddTo(float* stereo, int frameCount, float volume) {
    if (!file) return 0;
    float** channels = nullptr;
    int section = 0;
    const long count = ov_read_float(&file->vorbis, &channels, frameCount, &section);
    if (count <= 0) return 0;
    const float* left = channels[0];
    const float* right = ov_info(&file->vorbis, section)->channels > 1 ? channels[1] : left;
    for (long i = 0; i < count; i++) {
        stereo[2 * i] += left[i] * volume;
        stereo[2 * i + 1] += right[i] * volume;
    }
    return int(count);
}

void OggStream::Rewind() {
    if (file) ov_pcm_seek(&file->vorbis, 0);
}

}  // namespace harvale
