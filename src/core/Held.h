#pragma once
/// Something that several requests may hold at the same time, and that is free after the last of them: the base of
/// `BusyButton` and `Cover`.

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

    /// The thing, when nobody else holds it; none also when it has gone in the meantime.
    Ref<T> Release() {
        all.erase(std::ranges::find(all, thing));
        return std::ranges::find(all, thing) == all.end() ? thing : nullptr;
    }

private:
    Ref<T> thing;
    static inline std::vector<Ref<T>> all;  // once for each that holds it
};

}  // namespace harvale
