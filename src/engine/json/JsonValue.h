#pragma once
/// A JSON document as a tree of values. Objects keep the order of their members.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace harvale {

class JsonValue {
public:
    enum class Kind : uint8_t { Null, Bool, Integer, Number, Text, List, Object };
    using List = std::vector<JsonValue>;
    using Member = std::pair<std::string, JsonValue>;
    using Object = std::vector<Member>;

    JsonValue() = default;
    JsonValue(std::nullptr_t) {}
    JsonValue(bool value);
    JsonValue(int value) : JsonValue(int64_t(value)) {}
    JsonValue(int64_t value);
    JsonValue(double value);
    JsonValue(std::string value);
    JsonValue(std::string_view value) : JsonValue(std::string(value)) {}
    JsonValue(const char* value) : JsonValue(std::string(value)) {}
    JsonValue(List items);
    JsonValue(Object members);
    JsonValue(const JsonValue& other);
    JsonValue(JsonValue&& other) noexcept;
    JsonValue& operator=(JsonValue other) noexcept;
    ~JsonValue();

    /// Reads one document. None when the text is no JSON; `error` then gets a sentence with the place.
    static std::optional<JsonValue> Parse(std::string_view text, std::string* error = nullptr);

    Kind kind() const { return kind_; }
    bool IsNull() const { return kind_ == Kind::Null; }
    bool IsText() const { return kind_ == Kind::Text; }
    bool IsList() const { return kind_ == Kind::List; }
    bool IsObject() const { return kind_ == Kind::Object; }
    bool IsNumber() const { return kind_ == Kind::Integer || kind_ == Kind::Number; }

    /// The value, or `otherwise` when this is of another kind. Numbers convert between each other.
    bool AsBool(bool otherwise = false) const;
    int64_t AsInteger(int64_t otherwise = 0) const;
    double AsNumber(double otherwise = 0) const;
    const std::string& AsText() const;  ///< "" when this is no text

    /// Items of a list, members of an object; empty for other kinds.
    const List& Items() const;
    const Object& Members() const;
    List& EditItems();      ///< makes this a list when it is none
    Object& EditMembers();  ///< makes this an object when it is none

    /// The member of that name, or null when there is none (or this is no object).
    const JsonValue* Find(std::string_view name) const;
    /// The member of that name; a null value when there is none.
    const JsonValue& operator[](std::string_view name) const;
    /// Sets a member, behind the others when it is new.
    void Set(std::string_view name, JsonValue value);

    /// The value as people read it: texts as they are, "True" and "False", numbers in their shortest form, objects and
    /// lists as JSON, "" for null.
    std::string Text() const;
    /// Compact JSON, members in their order. `indent` above 0 writes a line per member.
    std::string ToJson(int indent = 0) const;

    bool operator==(const JsonValue& other) const;

private:
    Kind kind_ = Kind::Null;
    union {
        bool bool_;
        int64_t integer_ = 0;
        double number_;
        std::string* text_;
        List* list_;
        Object* object_;
    };
};

}  // namespace harvale
