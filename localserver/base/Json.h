#pragma once
/// A JSON value. Members keep their order, numbers are written in their shortest form (12.5, not 1.25E1).

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

namespace localserver {

class Json {
public:
    using Member = std::pair<std::string, Json>;
    using Object = std::vector<Member>;
    using List = std::vector<Json>;

    Json() = default;
    Json(std::nullptr_t) {}
    Json(bool value) : value_(value) {}
    Json(int value) : value_(int64_t(value)) {}
    Json(int64_t value) : value_(value) {}
    Json(double value) : value_(value) {}
    Json(const char* value) : value_(std::string(value)) {}
    Json(std::string_view value) : value_(std::string(value)) {}
    Json(std::string value) : value_(std::move(value)) {}
    Json(List items) : value_(std::move(items)) {}
    Json(Object members) : value_(std::move(members)) {}
    /// `Json{{"id", 7}, {"name", "corn"}}`
    Json(std::initializer_list<Member> members) : value_(Object(members)) {}

    /// None when the text is no JSON.
    static std::optional<Json> Parse(std::string_view text);
    std::string Write() const;

    bool IsNull() const { return std::holds_alternative<std::nullptr_t>(value_); }
    bool IsText() const { return std::holds_alternative<std::string>(value_); }
    bool IsObject() const { return std::holds_alternative<Object>(value_); }
    bool IsList() const { return std::holds_alternative<List>(value_); }

    /// A value of another kind reads as 0, "", false or an empty list. Texts that hold a number read as that number.
    int64_t Integer() const;
    double Number() const;
    bool Bool() const;
    const std::string& Text() const&;
    /// Numbers and flags as text, texts as they are; "" for all others.
    std::string Scalar() const;
    const List& Items() const&;
    const Object& Members() const&;

    /// A missing member reads as null.
    const Json& operator[](std::string_view name) const&;
    /// The first item of a list whose member has that text; null when there is none.
    const Json& ItemWhere(std::string_view member, std::string_view text) const&;

    // On a temporary value, these return copies: references into it would dangle before a loop over them begins.
    std::string Text() && { return static_cast<const Json&>(*this).Text(); }
    List Items() && { return static_cast<const Json&>(*this).Items(); }
    Object Members() && { return static_cast<const Json&>(*this).Members(); }
    Json operator[](std::string_view name) && { return static_cast<const Json&>(*this)[name]; }
    Json ItemWhere(std::string_view member, std::string_view text) && {
        return static_cast<const Json&>(*this).ItemWhere(member, text);
    }

    bool Has(std::string_view name) const;
    /// Replaces the member, or adds it behind the others.
    Json& Set(std::string_view name, Json value);
    void Add(Json item);

    /// The same value with every text replaced by what `change` makes of it.
    template <class Change>
    Json WithTexts(const Change& change) const;

private:
    std::variant<std::nullptr_t, bool, int64_t, double, std::string, List, Object> value_{nullptr};
};

template <class Change>
Json Json::WithTexts(const Change& change) const {
    if (IsText()) return Json(change(Text()));
    if (IsList()) {
        List items;
        for (const Json& item : Items()) items.push_back(item.WithTexts(change));
        return items;
    }
    if (!IsObject()) return *this;
    Object members;
    for (const auto& [name, value] : Members()) members.emplace_back(name, value.WithTexts(change));
    return members;
}

}  // namespace localserver
