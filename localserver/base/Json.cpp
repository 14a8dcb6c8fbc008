#include "localserver/base/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace localserver {
namespace {

const Json nothing;

class Parser {
public:
    explicit Parser(std::string_view text) : text_(text) {}

    std::optional<Json> Document() {
        std::optional<Json> value = Value(0);
        SkipBlanks();
        if (!value || at_ != text_.size()) return std::nullopt;
        return value;
    }

private:
    static constexpr int deepest = 64;

    std::optional<Json> Value(int depth) {
        SkipBlanks();
        if (at_ == text_.size() || depth > deepest) return std::nullopt;
        switch (text_[at_]) {
            case '{':
                return ObjectValue(depth);
            case '[':
                return ListValue(depth);
            case '"':
                return TextValue();
            case 't':
                return Word("true", Json(true));
            case 'f':
                return Word("false", Json(false));
            case 'n':
                return Word("null", Json());
            default:
                return NumberValue();
        }
    }

    std::optional<Json> ObjectValue(int depth) {
        ++at_;
        Json::Object members;
        if (Take('}')) return Json(std::move(members));
        do {
            SkipBlanks();
            std::optional<std::string> name = Quoted();
            if (!name || !Take(':')) return std::nullopt;
            std::optional<Json> value = Value(depth + 1);
            if (!value) return std::nullopt;
            members.emplace_back(std::move(*name), std::move(*value));
        } while (Take(','));
        if (!Take('}')) return std::nullopt;
        return Json(std::move(members));
    }

    std::optional<Json> ListValue(int depth) {
        ++at_;
        Json::List items;
        if (Take(']')) return Json(std::move(items));
        do {
            std::optional<Json> value = Value(depth + 1);
            if (!value) return std::nullopt;
            items.push_back(std::move(*value));
        } while (Take(','));
        if (!Take(']')) return std::nullopt;
        return Json(std::move(items));
    }

    std::optional<Json> TextValue() {
        std::optional<std::string> text = Quoted();
        if (!text) return std::nullopt;
        return Json(std::move(*text));
    }

    std::optional<std::string> Quoted() {
        if (at_ == text_.size() || text_[at_] != '"') return std::nullopt;
        std::string result;
        for (++at_; at_ < text_.size(); ++at_) {
            const char c = text_[at_];
            if (c == '"') {
                ++at_;
                return result;
            }
            if (c != '\\') {
                result += c;
            } else if (!Escape(result)) {
                return std::nullopt;
            }
        }
        return std::nullopt;
    }

    bool Escape(std::string& result) {
        if (++at_ == text_.size()) return false;
        switch (text_[at_]) {
            case 'n':
                result += '\n';
                return true;
            case 't':
                result += '\t';
                return true;
            case 'r':
                result += '\r';
                return true;
            case 'b':
                result += '\b';
                return true;
            case 'f':
                result += '\f';
                return true;
            case 'u':
                return CodePoint(result);
            default:
                result += text_[at_];
                return true;
        }
    }

    std::optional<unsigned> FourDigits() {
        unsigned unit = 0;
        const std::string_view digits = text_.substr(std::min(at_ + 1, text_.size()), 4);
        const auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), unit, 16);
        if (error != std::errc() || digits.size() != 4 || end != digits.data() + 4) return std::nullopt;
        at_ += 4;
        return unit;
    }

    bool CodePoint(std::string& result) {
        const std::optional<unsigned> first = FourDigits();
        if (!first) return false;
        unsigned code = *first;
        const bool isFirstOfPair = code >= 0xD800 && code < 0xDC00;
        if (isFirstOfPair && text_.substr(at_ + 1, 2) == "\\u") {
            at_ += 2;
            const std::optional<unsigned> second = FourDigits();
            if (!second) return false;
            code = 0x10000 + ((code - 0xD800) << 10) + ((*second - 0xDC00) & 0x3FF);
        }
        AppendUtf8(result, code);
        return true;
    }

    static void AppendUtf8(std::string& result, unsigned code) {
        if (code < 0x80) {
            result += char(code);
            return;
        }
        const int following = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
        const unsigned firstByteMarks[] = {0, 0xC0, 0xE0, 0xF0};
        result += char(firstByteMarks[following] | code >> (6 * following));
        for (int i = following - 1; i >= 0; --i) result += char(0x80 | ((code >> (6 * i)) & 0x3F));
    }

    std::optional<Json> Word(std::string_view word, Json value) {
        if (text_.substr(at_, word.size()) != word) return std::nullopt;
        at_ += word.size();
        return value;
    }

    std::optional<Json> NumberValue() {
        const char* begin = text_.data() + at_;
        const char* end = text_.data() + text_.size();
        int64_t whole = 0;
        const auto [wholeEnd, wholeError] = std::from_chars(begin, end, whole);
        const bool isWhole = wholeError == std::errc() &&
                             (wholeEnd == end || std::string_view(".eE").find(*wholeEnd) == std::string_view::npos);
        if (isWhole) {
            at_ = size_t(wholeEnd - text_.data());
            return Json(whole);
        }
        double number = 0;
        const auto [numberEnd, numberError] = std::from_chars(begin, end, number);
        if (numberError != std::errc() || !std::isfinite(number)) return std::nullopt;
        at_ = size_t(numberEnd - text_.data());
        return Json(number);
    }

    bool Take(char c) {
        SkipBlanks();
        if (at_ == text_.size() || text_[at_] != c) return false;
        ++at_;
        return true;
    }

    void SkipBlanks() {
        while (at_ < text_.size() && std::string_view(" \t\r\n").find(text_[at_]) != std::string_view::npos) ++at_;
    }

    std::string_view text_;
    size_t at_ = 0;
};

void WriteText(std::string& out, std::string_view text) {
    static constexpr char hex[] = "0123456789abcdef";
    out += '"';
    for (const char c : text) {
        if (c == '"' || c == '\\') {
            out += '\\';
            out += c;
        } else if (c == '\n') {
            out += "\\n";
        } else if (uint8_t(c) < 0x20) {
            out += "\\u00";
            out += hex[uint8_t(c) >> 4];
            out += hex[uint8_t(c) & 15];
        } else {
            out += c;
        }
    }
    out += '"';
}

template <class Number>
std::string Shortest(Number number) {
    char digits[64];
    const auto [end, error] = std::to_chars(digits, digits + sizeof digits, number);
    return std::string(digits, end);
}

void WriteValue(std::string& out, const Json& value);

void WriteList(std::string& out, const Json::List& items) {
    out += '[';
    for (const Json& item : items) {
        if (&item != &items.front()) out += ',';
        WriteValue(out, item);
    }
    out += ']';
}

void WriteObject(std::string& out, const Json::Object& members) {
    out += '{';
    for (const Json::Member& member : members) {
        if (&member != &members.front()) out += ',';
        WriteText(out, member.first);
        out += ':';
        WriteValue(out, member.second);
    }
    out += '}';
}

void WriteValue(std::string& out, const Json& value) {
    if (value.IsObject()) return WriteObject(out, value.Members());
    if (value.IsList()) return WriteList(out, value.Items());
    if (value.IsText()) return WriteText(out, value.Text());
    out += value.IsNull() ? "null" : value.Scalar();
}

}  // namespace

std::optional<Json> Json::Parse(std::string_view text) {
    return Parser(text).Document();
}

std::string Json::Write() const {
    std::string out;
    WriteValue(out, *this);
    return out;
}

std::string Json::Scalar() const {
    if (const auto* whole = std::get_if<int64_t>(&value_)) return Shortest(*whole);
    if (const auto* number = std::get_if<double>(&value_)) return Shortest(*number);
    if (const auto* flag = std::get_if<bool>(&value_)) return *flag ? "true" : "false";
    return Text();
}

int64_t Json::Integer() const {
    if (const auto* whole = std::get_if<int64_t>(&value_)) return *whole;
    constexpr double largest = 9e18;
    return int64_t(std::clamp(Number(), -largest, largest));
}

double Json::Number() const {
    if (const auto* whole = std::get_if<int64_t>(&value_)) return double(*whole);
    if (const auto* number = std::get_if<double>(&value_)) return *number;
    if (const auto* flag = std::get_if<bool>(&value_)) return *flag ? 1 : 0;
    double number = 0;
    const std::string& text = Text();
    std::from_chars(text.data(), text.data() + text.size(), number);
    return std::isfinite(number) ? number : 0;
}

bool Json::Bool() const {
    return Text() == "true" || Number() != 0;
}

const std::string& Json::Text() const& {
    static const std::string none;
    const auto* text = std::get_if<std::string>(&value_);
    return text ? *text : none;
}

const Json::List& Json::Items() const& {
    static const List none;
    const auto* items = std::get_if<List>(&value_);
    return items ? *items : none;
}

const Json::Object& Json::Members() const& {
    static const Object none;
    const auto* members = std::get_if<Object>(&value_);
    return members ? *members : none;
}

const Json& Json::operator[](std::string_view name) const& {
    for (const Member& member : Members())
        if (member.first == name) return member.second;
    return nothing;
}

const Json& Json::ItemWhere(std::string_view member, std::string_view text) const& {
    for (const Json& item : Items())
        if (item[member].Text() == text) return item;
    return nothing;
}

bool Json::Has(std::string_view name) const {
    return &(*this)[name] != &nothing;
}

Json& Json::Set(std::string_view name, Json value) {
    if (!IsObject()) value_ = Object();
    auto& members = std::get<Object>(value_);
    for (Member& member : members) {
        if (member.first != name) continue;
        member.second = std::move(value);
        return *this;
    }
    members.emplace_back(std::string(name), std::move(value));
    return *this;
}

void Json::Add(Json item) {
    if (!IsList()) value_ = List();
    std::get<List>(value_).push_back(std::move(item));
}

}  // namespace localserver
