#pragma once
/// Reads a sound file piece by piece, so that a minute of music needs no more memory than a drop of water.

#include <memory>
#include <string>

namespace harvale {

class OggStream {
public:
    static constexpr int framesPerSecond = 44100;

    /// A file that is no Ogg Vorbis, or has another rate, is empty.
    explicit OggStream(const std::string& path);
    ~OggStream();

    double Seconds() const;
    /// Adds up to that many frames to `stereo`, at that volume, and tells how many there were; 0 at the end.
    int AddTo(float* stereo, int frameCount, float volume);
    void Rewind();

private:
    struct File;
    std::unique_ptr<File> file;
};

}  // namespace harvale
