#pragma once

#include <initializer_list>

#include "engine/scene/GameObject.h"

namespace harvale {

/// Of things that stand in one place, such as a list, its spinner and what it says when it is empty.
inline void ShowOnly(const Ref<GameObject>& shown, std::initializer_list<Ref<GameObject>> all) {
    for (const Ref<GameObject>& one : all) one->SetActive(one == shown);
}

}  // namespace harvale
