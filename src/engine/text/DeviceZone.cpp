#include "engine/text/DeviceZone.h"

#include <ctime>

namespace harvale {

DateTime InDeviceZone(DateTime time) {
    const std::time_t seconds = time.UnixSeconds();
    std::tm local{};
    return localtime_r(&seconds, &local) ? time.AddSeconds(double(local.tm_gmtoff)) : time;
}

}  // namespace harvale
