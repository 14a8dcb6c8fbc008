#pragma once
/// A value that may be missing. Reading a missing one throws, and the engine logs that and goes on, where an empty
/// std::optional would read garbage.

#include <optional>

namespace harvale {

template <class T>
class Maybe : public std::optional<T> {
public:
    using std::optional<T>::optional;

    T& operator*() { return this->value(); }
    const T& operator*() const { return this->value(); }
    T* operator->() { return &this->value(); }
    const T* operator->() const { return &this->value(); }
};

}  // namespace harvale
