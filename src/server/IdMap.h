#pragma once
/// A map from ids to values, as the server sends some of its lists. It keeps the order of the reply.

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/json/Fields.h"

namespace harvale {

template <class T>
class IdMap {
public:
    using value_type = std::pair<std::string, T>;

    IdMap() = default;
    IdMap(std::initializer_list<value_type> entries) {
        for (const value_type& entry : entries) try_emplace(entry.first, entry.second);
    }

    auto begin() { return entries.begin(); }
    auto begin() const { return entries.begin(); }
    auto end() { return entries.end(); }
    auto end() const { return entries.end(); }
    size_t size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }

    auto find(std::string_view id) { return begin() + ptrdiff_t(PlaceOf(id)); }
    auto find(std::string_view id) const { return begin() + ptrdiff_t(PlaceOf(id)); }
    bool contains(std::string_view id) const { return places.contains(id); }
    /// Throws when the id is missing.
    const T& at(std::string_view id) const { return entries.at(PlaceOf(id)).second; }

    T& operator[](const std::string& id) { return try_emplace(id).first->second; }
    /// Adds a new id at the end. An entry that is already there stays as it is.
    template <class... Args>
    auto try_emplace(const std::string& id, Args&&... args) {
        const auto [place, isNew] = places.try_emplace(id, entries.size());
        if (isNew) entries.emplace_back(id, T{std::forward<Args>(args)...});
        return std::pair(begin() + ptrdiff_t(place->second), isNew);
    }
    void clear() {
        entries.clear();
        places.clear();
    }

private:
    size_t PlaceOf(std::string_view id) const {
        const auto place = places.find(id);
        return place == places.end() ? entries.size() : place->second;
    }

    std::vector<value_type> entries;
    std::map<std::string, size_t, std::less<>> places;
};

/// Lets records read and write the map as a JSON object.
template <class T>
class KindOf<IdMap<T>> : public CopiedKind<IdMap<T>> {
public:
    bool Read(void* target, const JsonValue& value, const ReadRules& rules) const override {
        OrderedMap<T> members;
        if (!TypeOf<OrderedMap<T>>().Read(&members, value, rules)) return false;
        auto& map = *static_cast<IdMap<T>*>(target);
        map.clear();
        for (auto& [id, member] : members) map[id] = std::move(member);
        return true;
    }
    JsonValue Write(const void* source) const override {
        const auto& map = *static_cast<const IdMap<T>*>(source);
        const OrderedMap<T> members(map.begin(), map.end());
        return TypeOf<OrderedMap<T>>().Write(&members);
    }
    bool IsOpen() const override { return true; }
};

}  // namespace harvale
