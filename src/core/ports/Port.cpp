#include "core/ports/Port.h"

namespace harvale {

std::vector<const PortBase*>& PortBase::All() {
    static std::vector<const PortBase*> all;
    return all;
}

std::vector<std::string_view> PortBase::Unanswered() {
    std::vector<std::string_view> names;
    for (const PortBase* port : All()) {
        if (!port->IsAnswered()) names.push_back(port->name);
    }
    return names;
}

}  // namespace harvale
