#include <algorithm>
#include <array>
#include <charconv>

#include "engine/json/JsonValue.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

constexpr size_t deepest = 200;

/// Bytes that end a plain stretch of a quoted text: the quote, the escape and control characters.
constexpr std::array<bool, 256> endsStretch = [] {
    std::array<bool, 256> ends{};
    for (int c = 0; c < ' '; ++c) ends[size_t(c)] = true;
    ends['"'] = ends['\\'] = true;
    return ends;
}();

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
bool IsNameLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || IsDigit(c) || c == '_' || c == '$' || c == '-';
}

/// Builds the tree in one pass, each value in its final place.
class Reader {
public:
    explicit Reader(std::string_view text) : begin(text.data()), at(begin), end(begin + text.size()) {}

    bool ReadDocument(JsonValue& root) {
        if (std::string_view(at, end).starts_with("\xEF\xBB\xBF")) at += 3;
        if (!ReadValue(root)) return false;
        SkipBlanks();
        return at == end || Fail("nothing else");
    }

    std::string Problem() const {
        const std::string_view before(begin, size_t(at - begin));
        const auto line = std::count(before.begin(), before.end(), '\n') + 1;
        const size_t column = before.size() - (before.rfind('\n') + 1) + 1;
        return "Line " + std::to_string(line) + ", column " + std::to_string(column) + ": expected " + expected + ".";
    }

private:
    bool ReadValue(JsonValue& value) {
        SkipBlanks();
        if (at == end) return Fail("a value");
        switch (*at) {
            case '{':
                return ReadObject(value);
            case '[':
                return ReadList(value);
            case '"':
                return ReadText(value);
            case 't':
                return ReadWord("true", value, true);
            case 'f':
                return ReadWord("false", value, false);
            case 'n':
                return ReadWord("null", value, nullptr);
            default:
                return ReadNumber(value);
        }
    }

    bool ReadObject(JsonValue& value) {
        if (!Enter()) return false;
        JsonValue::Object& members = value.EditMembers();
        if (Takes('}')) return Leave(0);
        members.reserve(usualSizes[depth]);
        do {
            auto& [name, member] = members.emplace_back();
            if (!ReadName(name)) return false;
            if (!Takes(':')) return Fail("\":\"");
            if (!ReadValue(member)) return false;
        } while (Takes(','));
        return Takes('}') ? Leave(members.size()) : Fail("\",\" or \"}\"");
    }

    bool ReadList(JsonValue& value) {
        if (!Enter()) return false;
        JsonValue::List& items = value.EditItems();
        if (Takes(']')) return Leave(0);
        items.reserve(usualSizes[depth]);
        do {
            if (!ReadValue(items.emplace_back())) return false;
        } while (Takes(','));
        return Takes(']') ? Leave(items.size()) : Fail("\",\" or \"]\"");
    }

    bool Enter() {
        ++at;
        return ++depth < deepest || Fail("fewer levels");
    }
    /// Records of one list are alike: the next one at this depth gets room for as many entries at once.
    bool Leave(size_t size) {
        usualSizes[depth--] = uint8_t(std::min<size_t>(size, 64));
        return true;
    }

    bool ReadName(std::string& name) {
        SkipBlanks();
        if (at != end && *at == '"') return ReadQuoted(name);
        const char* start = at;
        while (at != end && IsNameLetter(*at)) ++at;
        name.assign(start, at);
        return !name.empty() || Fail("a member name");
    }

    bool ReadText(JsonValue& value) {
        std::string text;
        if (!ReadQuoted(text)) return false;
        value = std::move(text);
        return true;
    }

    bool ReadQuoted(std::string& text) {
        ++at;
        while (true) {
            const char* start = at;
            while (at != end && !endsStretch[uint8_t(*at)]) ++at;
            text.append(start, at);
            if (at == end || (*at != '"' && *at != '\\')) return Fail("the end of a text");
            if (*at++ == '"') return true;
            if (!ReadEscape(text)) return Fail("an escaped character");
        }
    }

    bool ReadEscape(std::string& text) {
        constexpr std::string_view letters = "\"\\/bfnrt", meanings = "\"\\/\b\f\n\r\t";
        if (at == end) return false;
        const char letter = *at++;
        if (letter == 'u') return ReadCode(text);
        const size_t index = letters.find(letter);
        if (index == std::string_view::npos) return false;
        text += meanings[index];
        return true;
    }

    /// Characters beyond U+FFFF stand as two codes, a high and a low one. A lone half reads as U+FFFD.
    bool ReadCode(std::string& text) {
        uint32_t code = 0, low = 0;
        if (!ReadHex(code)) return false;
        const char* behindFirst = at;
        if (code >= 0xD800 && code < 0xDC00 && std::string_view(at, end).starts_with("\\u")) {
            at += 2;
            if (!ReadHex(low)) return false;
            if (low >= 0xDC00 && low < 0xE000)
                code = 0x10000 + ((code - 0xD800) << 10) + (low - 0xDC00);
            else
                at = behindFirst;
        }
        AppendCharacter(text, code);
        return true;
    }

    bool ReadHex(uint32_t& code) {
        if (end - at < 4) return false;
        const auto [stop, error] = std::from_chars(at, at + 4, code, 16);
        if (error != std::errc() || stop != at + 4) return false;
        at += 4;
        return true;
    }

    bool ReadWord(std::string_view word, JsonValue& value, JsonValue meaning) {
        if (!std::string_view(at, end).starts_with(word)) return Fail("a value");
        at += word.size();
        value = std::move(meaning);
        return true;
    }

    bool ReadNumber(JsonValue& value) {
        const char* digits = at + (*at == '-');
        const char* stop = std::find_if_not(digits, end, IsDigit);
        if (stop == digits || (stop - digits > 1 && *digits == '0')) return Fail("a value");
        const bool isWhole = stop == end || (*stop != '.' && *stop != 'e' && *stop != 'E');
        return (isWhole && TakeNumber<int64_t>(value)) || TakeNumber<double>(value) || Fail("a smaller number");
    }

    /// False when the number does not fit the type.
    template <class T>
    bool TakeNumber(JsonValue& value) {
        T number{};
        const auto [stop, error] = std::from_chars(at, end, number);
        if (error != std::errc() || stop[-1] == '.') return false;
        value = number;
        at = stop;
        return true;
    }

    bool Takes(char c) {
        SkipBlanks();
        if (at == end || *at != c) return false;
        ++at;
        return true;
    }

    void SkipBlanks() {
        while (at != end && (*at == ' ' || *at == '\n' || *at == '\r' || *at == '\t')) ++at;
    }

    bool Fail(const char* what) {
        if (!expected) expected = what;
        return false;
    }

    const char* begin;
    const char* at;
    const char* end;
    const char* expected = nullptr;
    size_t depth = 0;
    std::array<uint8_t, deepest + 1> usualSizes{};
};

}  // namespace

std::optional<JsonValue> JsonValue::Parse(std::string_view text, std::string* error) {
    Reader reader(text);
    std::optional<JsonValue> root(std::in_place);
    if (reader.ReadDocument(*root)) return root;
    if (error) *error = reader.Problem();
    return std::nullopt;
}

}  // namespace harvale
