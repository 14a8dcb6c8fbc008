#include "lobby/visits/CoPlayerCrop.h"

#include "crops_animals/crops/CropView.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(CoPlayerCrop, RestoredCrop, isActivated, isGrowing)

void CoPlayerCrop::UpdateLandCropStatus(const LandCrop& crop) {
    Show(PlotCrop::Of(crop));
}
void CoPlayerCrop::UpdateTreeCropStatus(const TreeCrop& crop) {
    Show(PlotCrop::Of(crop));
}

/// Shows the crop without the marks that tell a farmer what to do.
void CoPlayerCrop::Show(const PlotCrop& crop) {
    isActivated = crop.IsDry() || crop.IsGrowing();
    isGrowing = crop.IsGrowing();
    const Ref<CropView> view = GetComponent<CropView>();
    view->Show(crop, [view] { view->ShowMark(""); });
    view->ShowMark("");
}

}  // namespace harvale
