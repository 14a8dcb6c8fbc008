#pragma once
/// The hut beside the token machine: a tap opens the mining station.

#include "production/scenery/Stand.h"

namespace harvale {

class MiningStationStand : public Stand {
    HARVALE_COMPONENT(MiningStationStand)
protected:
    bool IsTappable() const override;
    void Open() override;
};

}  // namespace harvale
