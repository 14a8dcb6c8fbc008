#pragma once
/// Lists in no order, which thousands of things join and leave: each knows its place, and the last one fills its gap.

#include <cstdint>
#include <vector>

namespace harvale {

template <class T>
void Join(std::vector<T*>& list, T& item, int32_t T::*place) {
    item.*place = int32_t(list.size());
    list.push_back(&item);
}

/// Does nothing when the item is not in the list.
template <class T>
void Leave(std::vector<T*>& list, T& item, int32_t T::*place) {
    if (item.*place < 0) return;
    list[size_t(item.*place)] = list.back();
    list.back()->*place = item.*place;
    list.pop_back();
    item.*place = -1;
}

}  // namespace harvale
