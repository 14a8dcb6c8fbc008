#include "engine/json/Fields.h"

#include "engine/base/Log.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

/// Continues each search behind the member found last: objects mostly have their members in the order of the fields.
class MemberFinder {
public:
    MemberFinder(const JsonValue& object, bool ignoreCase) : members(object.Members()), ignoreCase(ignoreCase) {}

    const JsonValue* Find(std::string_view name) {
        for (size_t tried = 0; tried < members.size(); ++tried) {
            if (next >= members.size()) next = 0;
            const auto& [memberName, value] = members[next++];
            if (memberName == name) return &value;
        }
        return ignoreCase ? FindIgnoringCase(name) : nullptr;
    }

private:
    const JsonValue* FindIgnoringCase(std::string_view name) const {
        for (const auto& [memberName, value] : members) {
            if (EqualsIgnoreCase(memberName, name)) return &value;
        }
        return nullptr;
    }

    const JsonValue::Object& members;
    bool ignoreCase;
    size_t next = 0;
};

std::string_view KindName(JsonValue::Kind kind) {
    constexpr std::string_view names[] = {"nothing", "a truth value", "a whole number", "a number",
                                          "a text",  "a list",        "an object"};
    return names[size_t(kind)];
}

/// Reads a field's value. False when the field can't take it; null is never refused.
bool ReadMember(void* field, const FieldType& type, const JsonValue* value, const ReadRules& rules) {
    static const JsonValue missing(nullptr);
    if (!value && !rules.emptyMissing) return true;
    return type.Read(field, value ? *value : missing, rules) || !value || value->IsNull();
}

}  // namespace

const FieldInfo* RecordInfo::Find(std::string_view field, bool ignoreCase) const {
    for (const FieldInfo& candidate : fields) {
        if (candidate.name == field || (ignoreCase && EqualsIgnoreCase(candidate.name, field))) return &candidate;
    }
    return base ? base->Find(field, ignoreCase) : nullptr;
}

bool ReadRecord(void* record, const RecordInfo& info, const JsonValue& value, const ReadRules& rules) {
    if (!value.IsObject() && !IsEmptied(value, rules)) return false;
    if (info.base && !ReadRecord(record, *info.base, value, rules)) return false;
    MemberFinder members(value, rules.ignoreCase);
    for (const FieldInfo& field : info.fields) {
        if (rules.plainFieldsOnly && field.type->IsOpen()) continue;
        const JsonValue* member = members.Find(field.name);
        if (ReadMember(field.In(record), *field.type, member, rules)) continue;
        Log::Warning("{}.{} cannot be read from {}", info.name, field.name, KindName(member->kind()));
        if (rules.failOnWrongKind) return false;
    }
    return true;
}

JsonValue WriteRecord(const void* record, const RecordInfo& info) {
    JsonValue::Object members;
    if (info.base) members = std::move(WriteRecord(record, *info.base).EditMembers());
    members.reserve(members.size() + info.fields.size());
    for (const FieldInfo& field : info.fields) members.emplace_back(field.name, field.type->Write(field.In(record)));
    return members;
}

bool ReadDocument(void* target, const FieldType& type, const JsonValue& value, const ReadRules& rules) {
    if (value.IsNull()) return false;
    if (!value.IsText()) return type.Read(target, value, rules);
    const std::optional<JsonValue> document = JsonValue::Parse(value.AsText());
    return document && !document->IsNull() && type.Read(target, *document, rules);
}

}  // namespace harvale
