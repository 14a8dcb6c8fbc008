#pragma once
/// One chore for the farmer: where he goes, what he does there, and what happens when it is done.

#include <functional>
#include <string>

#include "engine/base/Math.h"
#include "engine/json/Fields.h"
#include "engine/scene/GameObject.h"

namespace harvale {

struct ActionModule {
    /// The object that he works on. The larger its scale, the further away he stops. If it is destroyed, the chore is
    /// dropped without calling `action`.
    Ref<GameObject> targetTfm;
    Vec3 targetPos{0};                                   ///< place that he walks to, or as near as he can come
    Vec3 actionDir{0};                                   ///< direction that he faces at work; zero: towards `targetPos`
    std::string animId;                                  ///< name from `AvatarAnimConst`; with any other he only waits
    std::function<void()> action;                        ///< called once, when the chore is done
    std::function<void()> avatarSyncParallelAnimAction;  ///< called when he begins to work; optional
    /// Amounts that the chore will use up, by asset id. They stay reserved until it is done.
    OrderedMap<Decimal> requiredEssentialsForTask;
};

}  // namespace harvale
