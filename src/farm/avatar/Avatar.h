#pragma once
/// The player's farmer. He greets when the farm appears; his chores are in AvatarTask.h.

#include "engine/scene/Singletons.h"

namespace harvale {

class Avatar : public SingletonMono<Avatar> {
    HARVALE_COMPONENT(Avatar)
public:
    /// Puts him there at once.
    void SetAvatarPosition(Vec3 position) { transform().SetPosition(position); }

protected:
    void OnStart() override;

private:
    Vec3 startingPosition{0};
    bool isFishing = false;  ///< he sits at the lake instead
};

}  // namespace harvale
