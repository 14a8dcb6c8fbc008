#pragma once
/// What the game asks of the tutorial's practice farm. It exists only on the device, so it answers instead of the
/// server.

#include "core/ports/Port.h"

namespace harvale {

struct ObjPosition;
struct StorageData;

struct PracticeFarmPort {
    Port<StorageData()> practiceStorages{"practiceStorages"};
    Port<void(const ObjPosition&)> placeOnPracticeFarm{"placeOnPracticeFarm"};
};

inline PracticeFarmPort practiceFarmPort;

}  // namespace harvale
