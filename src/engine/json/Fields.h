#pragma once
/// The table of a type's fields: what JSON fills a server record with, and what a scene file fills a component with.
///
///     struct Crop {
///         int64_t id = 0;
///         std::string name;
///         HARVALE_RECORD(Crop, id, name)
///     };
///
/// The table holds names, places and kinds, and one reader serves all types. It is made where it is used, not wherever
/// the record is included: a record costs the compiler next to nothing.

#include <cstddef>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/ForEach.h"
#include "engine/base/Math.h"
#include "engine/json/JsonValue.h"

namespace harvale {

struct RecordInfo;

/// How strictly a text is read into a record.
struct ReadRules {
    bool ignoreCase = false;       ///< take a member whose name differs only in case when none fits exactly
    bool failOnWrongKind = false;  ///< otherwise the field keeps its default and a line goes to the log
    bool plainFieldsOnly = false;  ///< leave maps, dates and values of any kind as they are
    bool emptyMissing = false;     ///< a missing member gives the kind's zero value instead of keeping the default
};
inline constexpr ReadRules mappingRules{.plainFieldsOnly = true};
inline constexpr ReadRules fullRules{.ignoreCase = true, .failOnWrongKind = true, .emptyMissing = true};

/// True when a field must fall back to its kind's zero value: null stands for a member that is missing.
inline bool IsEmptied(const JsonValue& value, const ReadRules& rules) {
    return rules.emptyMissing && value.IsNull();
}

/// One kind of value: how it is read, written and copied. `target` and `source` point to the field itself.
class FieldType {
public:
    virtual ~FieldType() = default;
    /// False when the value is of another kind; the target is then unchanged.
    virtual bool Read(void* target, const JsonValue& value, const ReadRules& rules) const = 0;
    virtual JsonValue Write(const void* source) const = 0;
    virtual void Copy(void* target, const void* source) const = 0;
    /// The fields of a nested record, or null.
    virtual const RecordInfo* Record() const { return nullptr; }
    /// The kind of a list's entries, or null; with Count and Entry a list is read from outside.
    virtual const FieldType* EntryType() const { return nullptr; }
    virtual size_t Count(const void* list) const { return 0; }
    virtual void* Entry(void* list, size_t index) const { return nullptr; }
    /// True for maps, dates and values of any kind.
    virtual bool IsOpen() const { return false; }
};

template <class T>
const FieldType& TypeOf();

struct FieldInfo {
    std::string_view name;
    size_t offset;
    const FieldType* type;

    void* In(void* record) const { return static_cast<char*>(record) + offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + offset; }
};

struct RecordInfo {
    std::string_view name;
    const RecordInfo* base;  ///< fields of the base come first; null when there is none
    std::vector<FieldInfo> fields;

    /// The field of that name here or in a base, or null.
    const FieldInfo* Find(std::string_view field, bool ignoreCase = false) const;
};

/// Fills a record from an object. False when the value is no object or, with `failOnWrongKind`, when a member does not
/// fit.
bool ReadRecord(void* record, const RecordInfo& info, const JsonValue& value, const ReadRules& rules);
JsonValue WriteRecord(const void* record, const RecordInfo& info);
/// Reads a value of any kind. A text is taken as the document that it holds: bodies, and records sent as texts.
/// False for null, for an empty text and for one that is no JSON.
bool ReadDocument(void* target, const FieldType& type, const JsonValue& value, const ReadRules& rules);

/// The field-mapping decoder: exact names, missing and unfitting members keep the default, null list entries are
/// dropped. None when the text is empty or no JSON object.
template <class Record>
std::optional<Record> DecodeMapping(const JsonValue& value) {
    Record record;
    if (!ReadDocument(&record, TypeOf<Record>(), value, mappingRules)) return std::nullopt;
    return record;
}

/// The full serializer: names exact, else ignoring case; a member of the wrong kind is an error (none).
template <class T>
std::optional<T> DecodeFull(const JsonValue& value) {
    T result{};
    if (!ReadDocument(&result, TypeOf<T>(), value, fullRules)) return std::nullopt;
    return result;
}

/// Writes any described value: no blanks, declared member order.
template <class T>
JsonValue Encode(const T& value) {
    return TypeOf<T>().Write(&value);
}

template <class T>
concept Described = requires {
    { T::Fields() } -> std::same_as<const RecordInfo&>;
};

/// `text_`, beside an accessor `text()`, is called "text" outside.
constexpr std::string_view FieldName(std::string_view written) {
    return written.substr(0, written.size() - (written.ends_with('_') ? 1 : 0));
}

#define HARVALE_FIELD_OF(Type, field)                                                                    \
    ::harvale::FieldInfo {                                                                               \
        ::harvale::FieldName(#field), offsetof(Type, field), &::harvale::TypeOf<decltype(Type::field)>() \
    }
#define HARVALE_FIELD(field) HARVALE_FIELD_OF(Self, field),

#define HARVALE_RECORD(Type, ...)                                                                                \
    template <class Self = Type>                                                                                 \
    static const ::harvale::RecordInfo& Fields() {                                                               \
        static const ::harvale::RecordInfo info{#Type, nullptr, {HARVALE_FOR_EACH(HARVALE_FIELD, __VA_ARGS__)}}; \
        return info;                                                                                             \
    }

/// The same for a record that adds fields to those of its base.
#define HARVALE_RECORD_FROM(Type, Base, ...)                                         \
    template <class Self = Type>                                                     \
    static const ::harvale::RecordInfo& Fields() {                                   \
        static const ::harvale::RecordInfo info{                                     \
            #Type, &Base::Fields(), {HARVALE_FOR_EACH(HARVALE_FIELD, __VA_ARGS__)}}; \
        return info;                                                                 \
    }

/// Lets a scene file or a reply name the values of an enumeration: write it once, in the enumeration's namespace.
///     HARVALE_ENUM(Side, Left, Right)
struct EnumName {
    std::string_view name;
    int value;
};
#define HARVALE_ENUM_VALUE(value) ::harvale::EnumName{#value, int(E::value)},
#define HARVALE_ENUM(Enum, ...)                                                                                 \
    inline const std::vector<::harvale::EnumName>& NamesOf(Enum) {                                              \
        using E = Enum;                                                                                         \
        static const std::vector<::harvale::EnumName> names{HARVALE_FOR_EACH(HARVALE_ENUM_VALUE, __VA_ARGS__)}; \
        return names;                                                                                           \
    }

}  // namespace harvale

#include "engine/json/FieldTypes.h"  // IWYU pragma: export
