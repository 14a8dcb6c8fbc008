#pragma once
/// Covers a panel, or shows a spinner, while a request runs. The cover is hidden again however the request ends:
///
///     Task<> LakeUi::ShowTournaments() {
///         const Cover cover(loader);
///         const auto reply = co_await HV_Requests::instance()->GetFishingTourList();
///         if (!HasObject()) co_return;
///         reply.success ? Show(reply.result) : ShowFailure(reply);
///     }
///
/// Several requests may share a cover. It may be destroyed before the reply comes.

#include "engine/scene/GameObject.h"
#include "engine/scene/Held.h"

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
