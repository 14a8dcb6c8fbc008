#pragma once
/// The system's clipboard. Interface elements use `Clipboard` instead, which the program connects to this service.

#include <string>

namespace harvale {

class ClipboardService {
public:
    virtual ~ClipboardService() = default;
    virtual std::string Read() const = 0;
    virtual void Write(const std::string& text) = 0;
};

}  // namespace harvale
