#pragma once
/// What the services of this folder ask of the farm scene and its catalogue. Each is plugged in by the feature that
/// knows the answer; the defaults stand for a scene without a farm.

#include <functional>
#include <string>
#include <vector>

#include "engine/base/ProcessValue.h"
#include "engine/scene/Ref.h"

namespace harvale {

class GameObject;
class Image;

struct FarmPorts {
    std::function<float()> cameraZoom = [] { return 180.F; };
    std::function<bool()> isThirdPersonView = [] { return false; };

    /// The fill of the collect canvas, for bars without one of their own.
    std::function<Ref<Image>()> collectFill = [] { return Ref<Image>(); };
    /// The panel with what can be done with an asset, one of the farm's bottom panels.
    std::function<Ref<GameObject>()> assetActionPanel = [] { return Ref<GameObject>(); };

    /// The address of an asset's picture; "" when the catalogue does not know the asset.
    std::function<std::string(const std::string& assetId)> assetPicture = [](const std::string&) {
        return std::string();
    };
    std::function<std::vector<std::string>()> allAssetPictures = [] { return std::vector<std::string>(); };
};

inline ProcessValue<FarmPorts> farmPorts;

}  // namespace harvale
