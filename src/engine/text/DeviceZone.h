#pragma once
/// Converts dates from GMT to the device's time zone, for display only: the game's rules count in GMT.

#include "engine/text/DateTime.h"

namespace harvale {

DateTime InDeviceZone(DateTime time);

}  // namespace harvale
