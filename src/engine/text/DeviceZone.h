#pragma once
/// Dates as the device's own clock shows them, for players to read. All rules go on counting in GMT.

#include "engine/text/DateTime.h"

namespace harvale {

DateTime InDeviceZone(DateTime time);

}  // namespace harvale
