#pragma once
/// One chore for the farmer: where he goes, what he does there and who is told that it is done.

#include <functional>
#include <string>

#include "engine/base/Math.h"
#include "engine/json/Fields.h"
#include "engine/scene/GameObject.h"

namespace harvale {

struct ActionModule {
    /// What he works on. The larger its scale, the further off he stops. Once it is destroyed the chore is dropped, and
    /// nobody is called.
    Ref<GameObject> targetTfm;
    Vec3 targetPos{0};                                   ///< where he walks to, or as near as he can come
    Vec3 actionDir{0};                                   ///< he works with his face this way; zero: towards `targetPos`
    std::string animId;                                  ///< of `AvatarAnimConst`; an unknown one is a silent moment
    std::function<void()> action;                        ///< called once, when the chore is done
    std::function<void()> avatarSyncParallelAnimAction;  ///< called when he begins to work, perhaps none
    /// What the chore will use up, by asset. Others can't count on it from now on.
    OrderedMap<Decimal> requiredEssentialsForTask;
};

}  // namespace harvale
