#include "session/AssetInfo.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(PlacedAsset, Component, info)

}  // namespace harvale
