#pragma once
/// A shed that stands in the scene from the start. It goes where the player has put it, and `FarmSetup`
/// knows it from then on. A feature that knows more of such a building takes this component's place.

#include "engine/scene/Component.h"

namespace harvale {

struct AssetInfo;

class SceneBuilding : public Component {
    HARVALE_COMPONENT(SceneBuilding)
protected:
    /// Visited farms only show theirs.
    void OnStart() override;

private:
    void TakeStoredPlace(AssetInfo& info) const;
    void Enlist(const AssetInfo& info) const;
};

}  // namespace harvale
