#pragma once
/// Base of `BusyButton` and `Cover`. Several requests can hold the same button or cover: only the last one frees it.

#include <algorithm>
#include <vector>

#include "engine/scene/Ref.h"

namespace harvale {

template <class T>
class Held {
public:
    Held(const Held&) = delete;

protected:
    explicit Held(Ref<T> thing) : thing(thing) { all.push_back(thing); }
    ~Held() = default;

    /// Ends this hold on the thing. Returns the thing if no other holder is left and it still exists, else null.
    Ref<T> Release() {
        all.erase(std::ranges::find(all, thing));
        return std::ranges::find(all, thing) == all.end() ? thing : nullptr;
    }

private:
    Ref<T> thing;
    static inline std::vector<Ref<T>> all;  // all held things, once for each holder
};

}  // namespace harvale
