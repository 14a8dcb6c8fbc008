#pragma once
/// A tile of the tray below the farm. It shows whether its mode is on. When grey, it can still be tapped, to read why.

#include "engine/ui/Button.h"

namespace harvale {

class TrayTile : public Button {
    HARVALE_COMPONENT(TrayTile)
public:
    enum class Look { Possible, On, Impossible };
    void SetLook(Look next);

protected:
    std::string_view RestingLook() const override;

private:
    Look shownLook = Look::Possible;
};

}  // namespace harvale
