#pragma once
/// Reads MP4 films. This part of the engine is a library of its own, which the game loads with its first film: with all
/// that it needs it takes a tenth of a second.

#include <functional>
#include <string>
#include <vector>

#include "engine/draw/Bitmap.h"

namespace harvale {

struct FilmPicture {
    double second = 0, endSecond = 0;  ///< of the film
    Bitmap bitmap;
};

struct FilmSound {
    double second = 0;  ///< of the film
    std::vector<float> stereo;
    static constexpr int framesPerSecond = 44100;
};

struct FilmReader {
    double seconds = 0;  ///< as the file says
    /// In their order; false at the film's end. Damaged pictures are left out.
    std::function<bool(FilmPicture&)> next;
    /// The same for its sound, on any thread; none for a silent film.
    std::function<bool(FilmSound&)> nextSound;
};

/// False, with the reason in `problem`, when the file is no film. It may be deleted once it is open.
extern "C" bool HarvaleOpenFilm(const std::string& path, FilmReader& reader, std::string& problem);

}  // namespace harvale
