#include "engine/json/JsonValue.h"

#include <algorithm>

#include "engine/text/Numbers.h"

namespace harvale {
namespace {

const JsonValue none(nullptr);
const std::string noText;
const JsonValue::List noItems;
const JsonValue::Object noMembers;

}  // namespace

JsonValue::JsonValue(bool value) : kind_(Kind::Bool), bool_(value) {}
JsonValue::JsonValue(int64_t value) : kind_(Kind::Integer), integer_(value) {}
JsonValue::JsonValue(double value) : kind_(Kind::Number), number_(value) {}
JsonValue::JsonValue(std::string value) : kind_(Kind::Text), text_(new std::string(std::move(value))) {}
JsonValue::JsonValue(List items) : kind_(Kind::List), list_(new List(std::move(items))) {}
JsonValue::JsonValue(Object members) : kind_(Kind::Object), object_(new Object(std::move(members))) {}

JsonValue::JsonValue(const JsonValue& other) : kind_(other.kind_), integer_(other.integer_) {
    if (kind_ == Kind::Text) text_ = new std::string(*other.text_);
    if (kind_ == Kind::List) list_ = new List(*other.list_);
    if (kind_ == Kind::Object) object_ = new Object(*other.object_);
}

JsonValue::JsonValue(JsonValue&& other) noexcept
    : kind_(std::exchange(other.kind_, Kind::Null)), integer_(other.integer_) {}

JsonValue& JsonValue::operator=(JsonValue other) noexcept {
    std::swap(kind_, other.kind_);
    std::swap(integer_, other.integer_);
    return *this;
}

JsonValue::~JsonValue() {
    if (kind_ == Kind::Text) delete text_;
    if (kind_ == Kind::List) delete list_;
    if (kind_ == Kind::Object) delete object_;
}

bool JsonValue::AsBool(bool otherwise) const {
    return kind_ == Kind::Bool ? bool_ : otherwise;
}

int64_t JsonValue::AsInteger(int64_t otherwise) const {
    if (kind_ == Kind::Integer) return integer_;
    return kind_ == Kind::Number ? Truncate(number_) : otherwise;
}

double JsonValue::AsNumber(double otherwise) const {
    if (kind_ == Kind::Number) return number_;
    return kind_ == Kind::Integer ? double(integer_) : otherwise;
}

const std::string& JsonValue::AsText() const {
    return kind_ == Kind::Text ? *text_ : noText;
}
const JsonValue::List& JsonValue::Items() const {
    return kind_ == Kind::List ? *list_ : noItems;
}
const JsonValue::Object& JsonValue::Members() const {
    return kind_ == Kind::Object ? *object_ : noMembers;
}

JsonValue::List& JsonValue::EditItems() {
    if (kind_ != Kind::List) *this = List();
    return *list_;
}

JsonValue::Object& JsonValue::EditMembers() {
    if (kind_ != Kind::Object) *this = Object();
    return *object_;
}

const JsonValue* JsonValue::Find(std::string_view name) const {
    for (const Member& member : Members()) {
        if (member.first == name) return &member.second;
    }
    return nullptr;
}

const JsonValue& JsonValue::operator[](std::string_view name) const {
    const JsonValue* member = Find(name);
    return member ? *member : none;
}

void JsonValue::Set(std::string_view name, JsonValue value) {
    Object& members = EditMembers();
    const auto member = std::find_if(members.begin(), members.end(), [&](const Member& m) { return m.first == name; });
    if (member == members.end())
        members.emplace_back(name, std::move(value));
    else
        member->second = std::move(value);
}

bool JsonValue::operator==(const JsonValue& other) const {
    if (IsNumber() && other.IsNumber() && kind_ != other.kind_) return AsNumber() == other.AsNumber();
    if (kind_ != other.kind_) return false;
    switch (kind_) {
        case Kind::Null:
            return true;
        case Kind::Bool:
            return bool_ == other.bool_;
        case Kind::Integer:
            return integer_ == other.integer_;
        case Kind::Number:
            return number_ == other.number_;
        case Kind::Text:
            return *text_ == *other.text_;
        case Kind::List:
            return *list_ == *other.list_;
        case Kind::Object:
            return *object_ == *other.object_;
    }
    return false;
}

}  // namespace harvale
