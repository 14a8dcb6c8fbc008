#pragma once
/// Covers a panel, or shows a spinner, while a request runs. However the request ends, the cover goes with it:
///
///     Task<> LakeUi::ShowTournaments() {
///         const Cover cover(loader);
///         const auto reply = co_await HV_Requests::instance()->GetTournaments();
///         if (!HasObject()) co_return;
///         reply.success ? Show(reply.result) : ShowFailure(reply);
///     }
///
/// Several requests may need the same one. It may be gone by the time the answer comes.

#include "core/Held.h"
#include "engine/scene/GameObject.h"

namespace harvale {

class [[nodiscard]] Cover : Held<GameObject> {
public:
    explicit Cover(Ref<GameObject> cover) : Held(cover) {
        if (cover) cover->SetActive(true);
    }
    ~Cover() {
        if (const Ref<GameObject> free = Release()) free->SetActive(false);
    }
};

}  // namespace harvale
