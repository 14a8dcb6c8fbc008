#include "engine/ui/InterfaceKit.h"

namespace harvale {
namespace {

std::string& Folder() {
    static std::string folder = "assets";
    return folder;
}

std::unique_ptr<PaintKit>& Kit() {
    static std::unique_ptr<PaintKit> kit;
    return kit;
}

}  // namespace

PaintKit& InterfaceKit::Get() {
    if (!Kit()) Kit() = std::make_unique<PaintKit>(Folder());
    return *Kit();
}

void InterfaceKit::Free() {
    Kit().reset();
}

void InterfaceKit::SetAssets(std::string folder) {
    Folder() = std::move(folder);
}

}  // namespace harvale
