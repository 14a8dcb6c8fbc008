#pragma once
/// A crop that the older mill panel offers.

#include "engine/scene/Component.h"
#include "session/AssetDetails.h"

namespace harvale {

class GrindingCropCard : public Component {
    HARVALE_COMPONENT(GrindingCropCard)
public:
    void Show(const AssetDetails& crop, bool isChosen);

protected:
    void OnCreate() override;
    void OnSecond() override;

private:
    std::string cropId;
};

}  // namespace harvale
