#include "engine/ui/InterfaceKit.h"

namespace harvale {
namespace {

std::unique_ptr<PaintKit>& Kit() {
    static std::unique_ptr<PaintKit> kit;
    return kit;
}

}  // namespace

PaintKit& InterfaceKit::Get() {
    if (!Kit()) Kit() = std::make_unique<PaintKit>("assets");
    return *Kit();
}

void InterfaceKit::Free() {
    Kit().reset();
}

}  // namespace harvale
