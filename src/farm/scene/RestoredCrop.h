#pragma once
/// The crop of a field or tree, as the farm builder knows it: it hands over what the server keeps of it. The crop
/// itself derives from this.

#include "engine/scene/Component.h"

namespace harvale {

struct LandCrop;
struct TreeCrop;

class RestoredCrop : public Component {
    HARVALE_COMPONENT(RestoredCrop)
public:
    bool isActivated = false;  ///< from sowing (a tree: from watering) to the harvest
    bool isGrowing = false;    ///< from watering to the harvest

    virtual void UpdateLandCropStatus(const LandCrop& crop) = 0;
    virtual void UpdateTreeCropStatus(const TreeCrop& crop) = 0;
    /// Nothing grows there any more.
    virtual void Clear() {}
    /// The farmer is on his way, or the server has been asked: what it says then counts.
    virtual bool IsAtWork() const { return false; }
};

}  // namespace harvale
