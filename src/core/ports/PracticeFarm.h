#pragma once
/// The tutorial's farm lives on the device: it has lists and answers of its own.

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
