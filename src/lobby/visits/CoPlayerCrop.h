#pragma once
/// A field or tree on a visited farm. It grows, but the visitor can't do anything with it.

#include "farm/scene/RestoredCrop.h"

namespace harvale {

struct PlotCrop;

class CoPlayerCrop : public RestoredCrop {
    HARVALE_COMPONENT(CoPlayerCrop)
public:
    void UpdateLandCropStatus(const LandCrop& crop) override;
    void UpdateTreeCropStatus(const TreeCrop& crop) override;

private:
    void Show(const PlotCrop& crop);
};

}  // namespace harvale
