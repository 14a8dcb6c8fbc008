#pragma once
/// The player's farmer. He greets when the farm appears; his chores are in AvatarTask.h.

#include "engine/scene/Singletons.h"

namespace harvale {

class Avatar : public SingletonMono<Avatar> {
    HARVALE_COMPONENT(Avatar)
public:
    /// Puts the farmer there at once, without walking.
    void SetAvatarPosition(Vec3 position) { transform().SetPosition(position); }

protected:
    void OnStart() override;

private:
    Vec3 startingPosition{0};
    bool isFishing = false;  ///< true at the lake, where he sits and fishes
};

}  // namespace harvale
