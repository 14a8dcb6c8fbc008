// Runs the case `farm_draw` by itself: PEER_SIZE, PEER_SECONDS and PEER_PICTURE as in the comparison with another
// engine; KEEP_SHADOWS=1 draws the shadow map only once.

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <cstdlib>

#include "FarmDraw.h"

namespace {

const char* Setting(const char* name, const char* otherwise) {
    const char* value = std::getenv(name);
    return value ? value : otherwise;
}

}  // namespace

int main() {
    std::string problem;
    const std::vector<double> samples = harvale::MeasureFarmDraw({.objects = std::atoi(Setting("PEER_SIZE", "500")),
                                                                  .seconds = std::atof(Setting("PEER_SECONDS", "2")),
                                                                  .picture = Setting("PEER_PICTURE", ""),
                                                                  .keepsShadows = *Setting("KEEP_SHADOWS", "") == '1'},
                                                                 problem);
    if (samples.empty()) return fmt::print(stderr, "{}\n", problem), 1;
    fmt::print("SAMPLES [{:.3f}]\n", fmt::join(samples, ","));
    return 0;
}
