#pragma once
/// The system's clipboard. Interfaces read and write `Clipboard`, which the program connects with this one.

#include <string>

namespace harvale {

class ClipboardService {
public:
    virtual ~ClipboardService() = default;
    virtual std::string Read() const = 0;
    virtual void Write(const std::string& text) = 0;
};

}  // namespace harvale
