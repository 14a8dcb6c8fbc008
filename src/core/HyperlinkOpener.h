#pragma once
/// Opens the links in the rich text on its object.

#include <string>

#include "engine/scene/Component.h"

namespace harvale {

class HyperlinkOpener : public Component {
    HARVALE_COMPONENT(HyperlinkOpener)
protected:
    void OnStart() override;

private:
    static void Open(const std::string& link);
};

}  // namespace harvale
