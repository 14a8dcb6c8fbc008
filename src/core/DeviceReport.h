#pragma once
/// What testers' logs tell about the machine, one fact a line. A fact that the system does not give stays empty.

#include <string>

namespace harvale {

std::string DeviceReport();

}  // namespace harvale
