#pragma once
/// The case `farm_draw` of Peer.cpp: many low-poly objects under one sun, and an interface over them, all drawn anew in
/// every frame.

#include <string>
#include <vector>

namespace harvale {

struct FarmDrawOptions {
    int objects = 500;
    double seconds = 2;       ///< how long to time frames, after one second of warm-up
    std::string picture;      ///< file for a picture of the last frame; "" for none
    bool keepsStill = false;  ///< reuses the pictures of still objects, see `WorldRenderer`
};

/// Returns the milliseconds of each frame. Without a window or a graphics device the list is empty, and `problem` tells
/// why.
std::vector<double> MeasureFarmDraw(const FarmDrawOptions& options, std::string& problem);

}  // namespace harvale
