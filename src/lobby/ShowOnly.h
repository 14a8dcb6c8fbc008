#pragma once

#include <initializer_list>

#include "engine/scene/GameObject.h"

namespace harvale {

/// Shows one of several things that share a place, such as a list, its spinner and its text for "empty".
inline void ShowOnly(const Ref<GameObject>& shown, std::initializer_list<Ref<GameObject>> all) {
    for (const Ref<GameObject>& one : all) one->SetActive(one == shown);
}

}  // namespace harvale
