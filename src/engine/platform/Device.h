#pragma once
/// The machine as servers know it. Its window is described by `Screen`, the game's version and platform by
/// `StartOptions`.

#include <string>

namespace harvale {

struct Device {
    std::string id;      ///< 32 hexadecimal digits, the same at every start from the same data folder
    std::string model;   ///< also serves as the machine's name: its real one often names its owner
    std::string system;  ///< the operating system with its version

    /// Makes a new id on the first start. An id that can't be stored holds for this run only.
    static Device Read(const std::string& dataFolder);
};

}  // namespace harvale
