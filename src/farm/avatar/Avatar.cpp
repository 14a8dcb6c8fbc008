#include "farm/avatar/Avatar.h"

#include "farm/avatar/AvatarAnimConst.h"
#include "farm/avatar/AvatarAnimation.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Avatar, Component, startingPosition, isFishing)

void Avatar::OnStart() {
    const Ref<AvatarAnimation> animation = GetComponent<AvatarAnimation>();
    if (isFishing) return animation->playAnimation("FishingIdle");
    SetAvatarPosition(startingPosition);
    animation->ChangeAnimator(AvatarAnimConst::WAVING_ANIM);
}

}  // namespace harvale
