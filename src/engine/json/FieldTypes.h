#pragma once
/// The types that the fields of a record can have. Fields.h includes this file; another folder adds a type with
/// `ReadField` and `WriteField` functions of its own, or by specialising `KindOf<T>`.

#include <algorithm>

#include "engine/json/Fields.h"
#include "engine/text/DateTime.h"
#include "engine/text/Decimal.h"

namespace harvale {

/// Read and write simple values such as numbers and texts; FieldTypes.cpp defines the functions.
bool ReadField(bool& target, const JsonValue& value);
bool ReadField(int& target, const JsonValue& value);
bool ReadField(int64_t& target, const JsonValue& value);
bool ReadField(float& target, const JsonValue& value);
bool ReadField(double& target, const JsonValue& value);
bool ReadField(Decimal& target, const JsonValue& value);  ///< reads 0.30000000000000004 as 0.3
bool ReadField(std::string& target, const JsonValue& value);
bool ReadField(Vec2& target, const JsonValue& value);      ///< [x, y]
bool ReadField(Vec3& target, const JsonValue& value);      ///< [x, y, z]
bool ReadField(Vec4& target, const JsonValue& value);      ///< [left, bottom, right, top] or [x, y, z, w]
bool ReadField(Rect& target, const JsonValue& value);      ///< [x, y, width, height]
bool ReadField(DateTime& target, const JsonValue& value);  ///< any form that `DateTime::Parse` reads
bool ReadField(JsonValue& target, const JsonValue& value);
/// Reads an enumeration's value, given by its name or as a number.
bool ReadEnumValue(int& target, const JsonValue& value, const std::vector<EnumName>& names);

JsonValue WriteField(bool value);
JsonValue WriteField(int value);
JsonValue WriteField(int64_t value);
JsonValue WriteField(float value);
JsonValue WriteField(double value);
JsonValue WriteField(const Decimal& value);
JsonValue WriteField(const std::string& value);
JsonValue WriteField(const Vec2& value);
JsonValue WriteField(const Vec3& value);
JsonValue WriteField(const Vec4& value);
JsonValue WriteField(const Rect& value);
JsonValue WriteField(const DateTime& value);  ///< 2024-05-01T10:20:30.500Z
JsonValue WriteField(const JsonValue& value);

/// Base of the field types that are copied by assignment.
template <class T>
class CopiedKind : public FieldType {
public:
    void Copy(void* target, const void* source) const override {
        *static_cast<T*>(target) = *static_cast<const T*>(source);
    }
};

/// Any type without a specialisation below: a simple value, an enumeration or a nested record.
template <class T>
class KindOf : public CopiedKind<T> {
public:
    bool Read(void* target, const JsonValue& value, const ReadRules& rules) const override {
        if constexpr (Described<T>) {
            return ReadRecord(target, T::Fields(), value, rules);
        } else if (IsEmptied(value, rules)) {
            *static_cast<T*>(target) = T{};
            return true;
        } else if constexpr (std::is_enum_v<T>) {
            int number = 0;
            if (!ReadEnumValue(number, value, NamesOf(T{}))) return false;
            *static_cast<T*>(target) = T(number);
            return true;
        } else {
            return ReadField(*static_cast<T*>(target), value);
        }
    }
    JsonValue Write(const void* source) const override {
        const T& value = *static_cast<const T*>(source);
        if constexpr (Described<T>) {
            return WriteRecord(source, T::Fields());
        } else if constexpr (std::is_enum_v<T>) {
            return WriteField(int(value));
        } else {
            return WriteField(value);
        }
    }
    const RecordInfo* Record() const override {
        if constexpr (Described<T>) return &T::Fields();
        return nullptr;
    }
    bool IsOpen() const override { return std::is_same_v<T, JsonValue> || std::is_same_v<T, DateTime>; }
};

/// A list. Null entries are dropped, so that code needn't look for them in a decoded list.
template <class T>
class KindOf<std::vector<T>> : public CopiedKind<std::vector<T>> {
public:
    bool Read(void* target, const JsonValue& value, const ReadRules& rules) const override {
        if (!value.IsList() && !IsEmptied(value, rules)) return false;
        std::vector<T> items;
        items.reserve(value.Items().size());
        for (const JsonValue& item : value.Items()) {
            if (item.IsNull()) continue;
            T entry{};
            if (TypeOf<T>().Read(&entry, item, rules))
                items.push_back(std::move(entry));
            else if (rules.failOnWrongKind)
                return false;
        }
        *static_cast<std::vector<T>*>(target) = std::move(items);
        return true;
    }
    JsonValue Write(const void* source) const override {
        JsonValue::List items;
        for (const T& entry : *static_cast<const std::vector<T>*>(source)) items.push_back(TypeOf<T>().Write(&entry));
        return items;
    }
    const FieldType* EntryType() const override { return &TypeOf<T>(); }
    size_t Count(const void* list) const override { return static_cast<const std::vector<T>*>(list)->size(); }
    void* Entry(void* list, size_t index) const override { return &(*static_cast<std::vector<T>*>(list))[index]; }
};

/// A value that may be absent.
template <class T>
class KindOf<std::optional<T>> : public CopiedKind<std::optional<T>> {
public:
    bool Read(void* target, const JsonValue& value, const ReadRules& rules) const override {
        auto& field = *static_cast<std::optional<T>*>(target);
        if (value.IsNull()) return field.reset(), true;
        T read{};
        if (!TypeOf<T>().Read(&read, value, rules)) return false;
        field = std::move(read);
        return true;
    }
    JsonValue Write(const void* source) const override {
        const auto& field = *static_cast<const std::optional<T>*>(source);
        return field ? TypeOf<T>().Write(&*field) : JsonValue();
    }
    const RecordInfo* Record() const override { return TypeOf<T>().Record(); }
};

/// An object made by code, such as a picture: JSON can't hold it, and copies of the field share it.
template <class T>
class KindOf<std::shared_ptr<T>> : public CopiedKind<std::shared_ptr<T>> {
public:
    bool Read(void*, const JsonValue&, const ReadRules&) const override { return false; }
    JsonValue Write(const void*) const override { return {}; }
};

/// The names and values of a JSON object, in their order.
template <class T>
using OrderedMap = std::vector<std::pair<std::string, T>>;

/// The first value of that name, or null.
template <class Map>
auto* FindIn(Map& map, std::string_view name) {
    const auto found = std::find_if(map.begin(), map.end(), [name](const auto& entry) { return entry.first == name; });
    return found == map.end() ? nullptr : &found->second;
}

template <class T>
class KindOf<std::vector<std::pair<std::string, T>>> : public CopiedKind<std::vector<std::pair<std::string, T>>> {
public:
    bool Read(void* target, const JsonValue& value, const ReadRules& rules) const override {
        if (!value.IsObject() && !IsEmptied(value, rules)) return false;
        OrderedMap<T> map;
        for (const auto& [name, member] : value.Members()) {
            T entry{};
            if (member.IsNull() || TypeOf<T>().Read(&entry, member, rules))
                map.emplace_back(name, std::move(entry));
            else if (rules.failOnWrongKind)
                return false;
        }
        *static_cast<OrderedMap<T>*>(target) = std::move(map);
        return true;
    }
    JsonValue Write(const void* source) const override {
        JsonValue::Object members;
        for (const auto& [name, entry] : *static_cast<const OrderedMap<T>*>(source)) {
            members.emplace_back(name, TypeOf<T>().Write(&entry));
        }
        return members;
    }
    bool IsOpen() const override { return true; }
};

template <class T>
const FieldType& TypeOf() {
    static const KindOf<T> kind;
    return kind;
}

}  // namespace harvale
