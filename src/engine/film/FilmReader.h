#pragma once
/// Reads MP4 films. This folder is a shared library of its own, which the game loads with its first film: loading it
/// with its dependencies takes a tenth of a second.

#include <functional>
#include <string>
#include <vector>

#include "engine/draw/Bitmap.h"

namespace harvale {

struct FilmPicture {
    double second = 0, endSecond = 0;  ///< when it appears and ends, counted from the film's start
    Bitmap bitmap;
};

struct FilmSound {
    double second = 0;  ///< when it begins, counted from the film's start
    std::vector<float> stereo;
    static constexpr int framesPerSecond = 44100;
};

struct FilmReader {
    double seconds = 0;  ///< the film's length; infinite when the file doesn't tell it
    /// Reads the next picture, in order; false at the film's end. Damaged pictures are skipped.
    std::function<bool(FilmPicture&)> next;
    /// Reads the next piece of sound, on any thread; false at its end. Empty for a silent film.
    std::function<bool(FilmSound&)> nextSound;
};

/// Opens a film. False, with the reason in `problem`, when the file is no film. An open file may be deleted.
extern "C" bool HarvaleOpenFilm(const std::string& path, FilmReader& reader, std::string& problem);

}  // namespace harvale
