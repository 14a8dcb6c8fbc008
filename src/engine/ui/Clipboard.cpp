#include "engine/ui/Clipboard.h"

#include <utility>

namespace harvale {
namespace {

Clipboard connected;
std::string ownText;

}  // namespace

std::string Clipboard::Read() {
    return connected.read ? connected.read() : ownText;
}

void Clipboard::Write(const std::string& text) {
    if (connected.write)
        connected.write(text);
    else
        ownText = text;
}

void Clipboard::Connect(Clipboard system) {
    connected = std::move(system);
}

}  // namespace harvale
