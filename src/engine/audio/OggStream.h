#pragma once
/// Reads a sound file piece by piece, so that long music needs no more memory than a short sound.

#include <memory>
#include <string>

namespace harvale {

class OggStream {
public:
    static constexpr int framesPerSecond = 44100;

    /// A file plays nothing when it is no Ogg Vorbis or has another sample rate than `framesPerSecond`.
    explicit OggStream(const std::string& path);
    ~OggStream();

    double Seconds() const;
    /// Adds up to `frameCount` frames to `stereo`, and returns how many there were; 0 at the file's end.
    int AddTo(float* stereo, int frameCount, float volume);
    void Rewind();

private:
    struct File;
    std::unique_ptr<File> file;
};

}  // namespace harvale
