#pragma once
/// A value that outlives scenes, to hand data from one to the next. It returns to its initial value when a new game
/// starts in the same process, as in tests.

#include <functional>
#include <utility>
#include <vector>

namespace harvale {

class ProcessValues {
public:
    static void ResetAll() {
        for (const auto& reset : Resets()) reset();
    }

protected:
    static std::vector<std::function<void()>>& Resets() {
        static std::vector<std::function<void()>> resets;
        return resets;
    }
};

template <class T>
class ProcessValue : ProcessValues {
public:
    explicit ProcessValue(T initial = {}) : value(initial) {
        Resets().push_back([this, initial = std::move(initial)] { value = initial; });
    }
    ProcessValue(const ProcessValue&) = delete;

    T& operator=(T next) { return value = std::move(next); }
    operator const T&() const { return value; }
    T& operator*() { return value; }
    const T& operator*() const { return value; }
    T* operator->() { return &value; }

private:
    T value;
};

}  // namespace harvale
