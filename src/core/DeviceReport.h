#pragma once
/// Describes the machine for testers' logs, one fact a line. Facts that the system doesn't provide are left empty.

#include <string>

namespace harvale {

std::string DeviceReport();

}  // namespace harvale
