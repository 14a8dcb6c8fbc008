#pragma once
/// The table of a type's fields: JSON fills server records by it, and scene files fill components.
///
///     struct Crop {
///         int64_t id = 0;
///         std::string name;
///         HARVALE_RECORD(Crop, id, name)
///     };
///
/// The table holds each field's name, offset and type, and one reader serves all records. It is compiled only where it
/// is used, so that including a record stays cheap.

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
    bool failOnWrongKind = false;  ///< a wrong member fails the record, instead of leaving its field's default
    bool plainFieldsOnly = false;  ///< skip fields that are maps, dates or `JsonValue`s
    bool emptyMissing = false;     ///< set fields without a member to 0 or empty, instead of keeping their default
};
inline constexpr ReadRules mappingRules{.plainFieldsOnly = true};
inline constexpr ReadRules fullRules{.ignoreCase = true, .failOnWrongKind = true, .emptyMissing = true};

/// True when a field must become 0 or empty: `value` is null, as for a missing member, and the rules ask for it.
inline bool IsEmptied(const JsonValue& value, const ReadRules& rules) {
    return rules.emptyMissing && value.IsNull();
}

/// One kind of value: how it is read, written and copied. `target` and `source` point to the field itself.
class FieldType {
public:
    virtual ~FieldType() = default;
    /// False when the value is of another kind. The target is then unchanged, but a record may be filled in part.
    virtual bool Read(void* target, const JsonValue& value, const ReadRules& rules) const = 0;
    virtual JsonValue Write(const void* source) const = 0;
    virtual void Copy(void* target, const void* source) const = 0;
    /// The fields of a nested record, or null.
    virtual const RecordInfo* Record() const { return nullptr; }
    /// The type of a list's entries; null for all but lists. With `Count` and `Entry`, code can go through a list
    /// without knowing its type.
    virtual const FieldType* EntryType() const { return nullptr; }
    virtual size_t Count(const void* list) const { return 0; }
    virtual void* Entry(void* list, size_t index) const { return nullptr; }
    /// True for maps, dates and `JsonValue`s, which `plainFieldsOnly` skips.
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

/// Fills a record from a JSON object. False when the value is no object, unless `IsEmptied`; with `failOnWrongKind`
/// also when a member has the wrong kind.
bool ReadRecord(void* record, const RecordInfo& info, const JsonValue& value, const ReadRules& rules);
JsonValue WriteRecord(const void* record, const RecordInfo& info);
/// Reads a value of any type. Texts are parsed as JSON first: the bodies of replies, and records that travel as texts.
/// False for null, a text that is no JSON, and a value of the wrong kind.
bool ReadDocument(void* target, const FieldType& type, const JsonValue& value, const ReadRules& rules);

/// Decodes a record leniently: names must fit exactly, and a field keeps its default when its member is missing or of
/// the wrong kind. Skips maps, dates and `JsonValue`s. None when the text is empty or no JSON object.
template <class Record>
std::optional<Record> DecodeMapping(const JsonValue& value) {
    Record record;
    if (!ReadDocument(&record, TypeOf<Record>(), value, mappingRules)) return std::nullopt;
    return record;
}

/// Decodes strictly: none when the text is no JSON or a member has the wrong kind. Names may differ in case when none
/// fits exactly.
template <class T>
std::optional<T> DecodeFull(const JsonValue& value) {
    T result{};
    if (!ReadDocument(&result, TypeOf<T>(), value, fullRules)) return std::nullopt;
    return result;
}

/// Turns a value into JSON, with members in the order in which the fields are declared.
template <class T>
JsonValue Encode(const T& value) {
    return TypeOf<T>().Write(&value);
}

template <class T>
concept Described = requires {
    { T::Fields() } -> std::same_as<const RecordInfo&>;
};

/// Drops the underscore of a field such as `text_`, which has an accessor `text()`: JSON names the field "text".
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

/// Like `HARVALE_RECORD`, for a record that adds fields to those of its base.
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
