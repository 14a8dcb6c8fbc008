#pragma once
/// A place on earth, in degrees.

#include "engine/json/Fields.h"

namespace harvale {

struct GeoPoint {
    double longitude = 0, latitude = 0;

    HARVALE_RECORD(GeoPoint, longitude, latitude)

    bool operator==(const GeoPoint&) const = default;
};

}  // namespace harvale
