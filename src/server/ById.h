#pragma once
/// A map from ids to values, as the server sends some of its lists.

#include <map>
#include <string>

#include "engine/json/Fields.h"

namespace harvale {

template <class T>
using ById = std::map<std::string, T, std::less<>>;

/// The members of an object.
template <class T>
class KindOf<ById<T>> : public FieldType {
public:
    bool Read(void* target, const JsonValue& value, const ReadRules& rules) const override {
        OrderedMap<T> members;
        if (!TypeOf<OrderedMap<T>>().Read(&members, value, rules)) return false;
        auto& map = *static_cast<ById<T>*>(target);
        map.clear();
        for (auto& [id, member] : members) map.insert_or_assign(std::move(id), std::move(member));
        return true;
    }
    JsonValue Write(const void* source) const override {
        const auto& map = *static_cast<const ById<T>*>(source);
        const OrderedMap<T> members(map.begin(), map.end());
        return TypeOf<OrderedMap<T>>().Write(&members);
    }
    void Copy(void* target, const void* source) const override {
        *static_cast<ById<T>*>(target) = *static_cast<const ById<T>*>(source);
    }
    bool IsOpen() const override { return true; }
};

}  // namespace harvale
