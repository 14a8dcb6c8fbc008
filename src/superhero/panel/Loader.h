#pragma once
/// Covers the panel for as long as the server is asked, so that one tap is one request:
///
///     if (loaderUi->IsActiveSelf()) co_return;
///     const Loader loader(loaderUi);

#include "engine/scene/GameObject.h"

namespace harvale {

class [[nodiscard]] Loader {
public:
    explicit Loader(Ref<GameObject> cover) : cover(cover) { cover->SetActive(true); }
    ~Loader() {
        if (cover) cover->SetActive(false);
    }
    Loader(const Loader&) = delete;

private:
    Ref<GameObject> cover;
};

}  // namespace harvale
