#pragma once
/// Finds, removes and replaces the records of a list by one of their members, such as `&LandCrop::id`.

#include <algorithm>
#include <vector>

namespace harvale {

/// The first record with that key, or null. The pointer is valid until the list changes.
template <class T, class Key, class Value>
T* FindBy(std::vector<T>& list, Key T::*key, const Value& value) {
    const auto found = std::find_if(list.begin(), list.end(), [&](const T& record) { return record.*key == value; });
    return found == list.end() ? nullptr : &*found;
}
template <class T, class Key, class Value>
const T* FindBy(const std::vector<T>& list, Key T::*key, const Value& value) {
    return FindBy(const_cast<std::vector<T>&>(list), key, value);
}

template <class T, class Key, class Value>
void RemoveBy(std::vector<T>& list, Key T::*key, const Value& value) {
    if (const T* found = FindBy(list, key, value)) list.erase(list.begin() + (found - list.data()));
}

/// Adds the record at the end, and removes the old one with the same key.
template <class T, class Key>
void PutLast(std::vector<T>& list, Key T::*key, T record) {
    RemoveBy(list, key, record.*key);
    list.push_back(std::move(record));
}

}  // namespace harvale
