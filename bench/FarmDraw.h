#pragma once
/// The case `farm_draw`: many low-poly objects under one sun, and an interface over them, all drawn anew in every
/// frame.

#include <string>
#include <vector>

namespace harvale {

struct FarmDrawOptions {
    int objects = 500;
    double seconds = 2;       ///< how long to sample frames, after one that is not sampled
    std::string picture;      ///< where the last frame is saved; "" for nowhere
    bool keepsStill = false;  ///< keeps what stands still from one frame to the next
};

/// Milliseconds of each frame. Empty, with a sentence in `problem`, when there is nothing to draw on.
std::vector<double> MeasureFarmDraw(const FarmDrawOptions& options, std::string& problem);

}  // namespace harvale
