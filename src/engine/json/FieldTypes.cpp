#include "engine/json/FieldTypes.h"

#include <array>
#include <charconv>

#include "engine/text/Numbers.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

/// Servers send whole numbers as numbers or as texts of digits.
template <class T>
bool ReadInteger(T& target, const JsonValue& value) {
    if (value.kind() == JsonValue::Kind::Number && value.AsNumber() != double(value.AsInteger())) return false;
    const std::optional<int64_t> number = value.IsNumber() ? value.AsInteger() : ParseInteger64(value.AsText());
    if (!number || !std::in_range<T>(*number)) return false;
    target = T(*number);
    return true;
}

template <class T>
bool ReadDecimal(T& target, const JsonValue& value) {
    const std::optional<double> number = value.IsNumber() ? value.AsNumber() : ParseNumber(value.AsText());
    if (!number) return false;
    target = T(*number);
    return true;
}

template <size_t count>
bool ReadNumbers(const std::array<float*, count>& targets, const JsonValue& value) {
    const JsonValue::List& items = value.Items();
    if (items.size() != count ||
        !std::all_of(items.begin(), items.end(), [](const JsonValue& i) { return i.IsNumber(); })) {
        return false;
    }
    for (size_t i = 0; i < count; ++i) *targets[i] = float(items[i].AsNumber());
    return true;
}

}  // namespace

bool ReadField(bool& target, const JsonValue& value) {
    const bool isTrue = value.IsNumber() ? value.AsNumber() != 0 : EqualsIgnoreCase(value.AsText(), "true");
    if (value.IsText() && !isTrue && !EqualsIgnoreCase(value.AsText(), "false")) return false;
    if (value.IsNull() || value.IsList() || value.IsObject()) return false;
    target = value.AsBool(isTrue);
    return true;
}

bool ReadField(int& target, const JsonValue& value) {
    return ReadInteger(target, value);
}
bool ReadField(int64_t& target, const JsonValue& value) {
    return ReadInteger(target, value);
}
bool ReadField(float& target, const JsonValue& value) {
    return ReadDecimal(target, value);
}
bool ReadField(double& target, const JsonValue& value) {
    return ReadDecimal(target, value);
}
bool ReadField(Decimal& target, const JsonValue& value) {
    return ReadDecimal(target, value);
}

bool ReadField(std::string& target, const JsonValue& value) {
    if (!value.IsText() && !value.IsNumber()) return false;
    target = value.IsText() ? value.AsText() : value.Text();
    return true;
}

bool ReadField(Vec2& target, const JsonValue& value) {
    return ReadNumbers<2>({&target.x, &target.y}, value);
}
bool ReadField(Vec3& target, const JsonValue& value) {
    return ReadNumbers<3>({&target.x, &target.y, &target.z}, value);
}
bool ReadField(Vec4& target, const JsonValue& value) {
    return ReadNumbers<4>({&target.x, &target.y, &target.z, &target.w}, value);
}
bool ReadField(Rect& target, const JsonValue& value) {
    return ReadNumbers<4>({&target.x, &target.y, &target.width, &target.height}, value);
}

bool ReadField(DateTime& target, const JsonValue& value) {
    if (!value.IsText()) return false;
    target = DateTime::Parse(value.AsText());
    return true;
}

bool ReadField(JsonValue& target, const JsonValue& value) {
    target = value;
    return true;
}

bool ReadEnumValue(int& target, const JsonValue& value, const std::vector<EnumName>& names) {
    for (const EnumName& name : names) {
        if (value.IsText() && EqualsIgnoreCase(name.name, value.AsText())) {
            target = name.value;
            return true;
        }
    }
    return ReadField(target, value);
}

JsonValue WriteField(bool value) {
    return value;
}
JsonValue WriteField(int value) {
    return value;
}
JsonValue WriteField(int64_t value) {
    return value;
}
JsonValue WriteField(double value) {
    return value;
}
JsonValue WriteField(const Decimal& value) {
    return value.ToDouble();
}

/// Writes the float's shortest digits as a double: converted directly, 0.1 would become 0.10000000149.
JsonValue WriteField(float value) {
    char digits[32];
    const auto end = std::to_chars(digits, digits + sizeof digits, value).ptr;
    return ParseNumber({digits, end}).value_or(value);
}

JsonValue WriteField(const std::string& value) {
    return value;
}
JsonValue WriteField(const Vec2& value) {
    return JsonValue::List{WriteField(value.x), WriteField(value.y)};
}
JsonValue WriteField(const Vec3& value) {
    return JsonValue::List{WriteField(value.x), WriteField(value.y), WriteField(value.z)};
}
JsonValue WriteField(const Vec4& value) {
    return JsonValue::List{WriteField(value.x), WriteField(value.y), WriteField(value.z), WriteField(value.w)};
}
JsonValue WriteField(const Rect& value) {
    return JsonValue::List{WriteField(value.x), WriteField(value.y), WriteField(value.width), WriteField(value.height)};
}
JsonValue WriteField(const DateTime& value) {
    return value.Text("yyyy-MM-ddTHH:mm:ss.fffZ");
}
JsonValue WriteField(const JsonValue& value) {
    return value;
}

}  // namespace harvale
