#include "engine/text/DateTime.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cmath>
#include <utility>

#include "engine/text/Text.h"

namespace harvale {
namespace {

constexpr int64_t second = 1'000'000, minute = 60 * second, hour = 60 * minute, day = 24 * hour;
constexpr int64_t daysTo1970 = 719'162;
constexpr int64_t lastMoment = 3'652'059 * day - 1;  ///< the end of year 9999

constexpr std::array<std::string_view, 12> months = {"January",   "February", "March",    "April",
                                                     "May",       "June",     "July",     "August",
                                                     "September", "October",  "November", "December"};
constexpr std::array<std::string_view, 7> weekdays = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                                      "Thursday", "Friday", "Saturday"};

std::chrono::year_month_day DateOf(int64_t microseconds) {
    return std::chrono::sys_days(std::chrono::days(microseconds / day - daysTo1970));
}

/// A date and time in parts, not yet checked against the calendar.
struct Fields {
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0, microsecond = 0;
    int zoneMinutes = 0;

    std::optional<int64_t> Microseconds() const {
        const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(unsigned(month)),
                                               std::chrono::day(unsigned(day))};
        if (year < 1 || year > 9999 || month < 1 || day < 1 || !date.ok()) return std::nullopt;
        if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return std::nullopt;
        const int64_t days = std::chrono::sys_days(date).time_since_epoch().count() + daysTo1970;
        return days * harvale::day + hour * harvale::hour + (minute - zoneMinutes) * harvale::minute +
               second * harvale::second + microsecond;
    }
};

bool IsDigit(char c) {
    return c >= '0' && c <= '9';
}
bool IsLetter(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
}

/// Finds a name, or its first three letters, in a list: 1 for the first entry, 0 when it isn't there.
template <size_t count>
int PlaceOf(std::string_view word, const std::array<std::string_view, count>& names) {
    for (size_t i = 0; i < count; ++i) {
        if (EqualsIgnoreCase(word, names[i]) || EqualsIgnoreCase(word, names[i].substr(0, 3))) return int(i) + 1;
    }
    return 0;
}

/// Reads a date in the formats of `DateTime::Parse`, piece by piece.
class LenientReader {
public:
    explicit LenientReader(std::string_view text) : rest(Trim(text)) {}

    std::optional<int64_t> Read() {
        while (!rest.empty()) {
            if (!ReadPiece()) return std::nullopt;
        }
        if (!SortDate() || !ApplyHalfOfDay()) return std::nullopt;
        return fields.Microseconds();
    }

private:
    bool ReadPiece() {
        const char c = rest.front();
        if (IsDigit(c)) return ReadDigits();
        if (IsLetter(c)) return ReadWord();
        if (hasTime && (c == '+' || c == '-')) return ReadOffset();
        rest.remove_prefix(1);
        return c == ' ' || (!hasTime && (c == '/' || c == '-' || c == ',' || c == '.'));
    }

    bool ReadDigits() {
        const size_t length = CountDigits();
        if (length > 4) return false;
        const int value = TakeNumber(length);
        if (rest.starts_with(':') && !hasTime) return ReadTime(value);
        if (numberCount == numbers.size() || hasTime) return false;
        if (length > 2 && yearIndex < 0) yearIndex = int(numberCount);
        numbers[numberCount++] = value;
        return true;
    }

    bool ReadTime(int hours) {
        hasTime = true;
        fields.hour = hours;
        if (!TakePart(fields.minute)) return false;
        if (rest.starts_with(':') && !TakePart(fields.second)) return false;
        if (!rest.starts_with('.')) return true;
        rest.remove_prefix(1);
        return ReadFraction();
    }

    /// Reads a part such as ":20" or "20" into `part`.
    bool TakePart(int& part) {
        if (rest.starts_with(':')) rest.remove_prefix(1);
        if (CountDigits() == 0 || CountDigits() > 2) return false;
        part = TakeNumber(CountDigits());
        return true;
    }

    bool ReadFraction() {
        int worth = 100'000;
        if (CountDigits() == 0) return false;
        for (; !rest.empty() && IsDigit(rest.front()); rest.remove_prefix(1), worth /= 10) {
            fields.microsecond += (rest.front() - '0') * worth;
        }
        return true;
    }

    bool ReadOffset() {
        const int sign = rest.front() == '-' ? -1 : 1;
        rest.remove_prefix(1);
        int hours = 0, minutes = 0;
        if (CountDigits() == 4) {
            hours = TakeNumber(2);
        } else if (!TakePart(hours)) {
            return false;
        }
        if (!rest.empty() && !TakePart(minutes)) return false;
        fields.zoneMinutes = sign * (hours * 60 + minutes);
        return hours <= 14 && minutes < 60;
    }

    bool ReadWord() {
        const auto end = std::find_if_not(rest.begin(), rest.end(), IsLetter);
        const std::string_view word = rest.substr(0, size_t(end - rest.begin()));
        rest.remove_prefix(word.size());
        if (const int month = PlaceOf(word, months)) return std::exchange(fields.month, month) == 0;
        if (hasTime && (EqualsIgnoreCase(word, "AM") || EqualsIgnoreCase(word, "PM"))) {
            halfOfDay = EqualsIgnoreCase(word, "AM") ? 1 : 2;
            return true;
        }
        const bool isZone =
            EqualsIgnoreCase(word, "Z") || EqualsIgnoreCase(word, "GMT") || EqualsIgnoreCase(word, "UTC");
        return PlaceOf(word, weekdays) > 0 || (hasTime && isZone) || (word == "T" && numberCount == 3 && !hasTime);
    }

    /// Sorts the numbers into year, month and day: year first (2024-05-01), else month first (5/1/2024). When the month
    /// is named, only day and year are left.
    bool SortDate() {
        if (fields.month > 0) {
            if (numberCount != 2) return false;
            fields.day = numbers[yearIndex == 0 ? 1 : 0];
            fields.year = FullYear(yearIndex == 0 ? 0 : 1);
            return true;
        }
        if (numberCount != 3 || yearIndex == 1) return false;
        const size_t monthIndex = yearIndex == 0 ? 1 : 0;
        fields.month = numbers[monthIndex];
        fields.day = numbers[monthIndex + 1];
        fields.year = FullYear(yearIndex == 0 ? 0 : 2);
        return true;
    }

    /// Years with two digits are 1930 to 2029.
    int FullYear(size_t index) const {
        const int year = numbers[index];
        if (yearIndex == int(index)) return year;
        return year < 30 ? 2000 + year : 1900 + year;
    }

    bool ApplyHalfOfDay() {
        if (halfOfDay == 0) return true;
        if (fields.hour < 1 || fields.hour > 12) return false;
        fields.hour = fields.hour % 12 + (halfOfDay == 2 ? 12 : 0);
        return true;
    }

    size_t CountDigits() const { return size_t(std::find_if_not(rest.begin(), rest.end(), IsDigit) - rest.begin()); }
    int TakeNumber(size_t length) {
        int value = 0;
        for (const char c : rest.substr(0, length)) value = value * 10 + (c - '0');
        rest.remove_prefix(length);
        return value;
    }

    std::string_view rest;
    Fields fields;
    std::array<int, 3> numbers{};
    size_t numberCount = 0;
    int yearIndex = -1;  ///< index of the number with three or four digits, which must be the year
    bool hasTime = false;
    int halfOfDay = 0;  ///< 1 before noon, 2 after
};

void AppendNumber(std::string& text, int value, size_t digits) {
    const std::string plain = std::to_string(value);
    if (plain.size() < digits) text.append(digits - plain.size(), '0');
    text += plain;
}

void AppendName(std::string& text, std::string_view name, size_t letters) {
    text += letters == 3 ? name.substr(0, 3) : name;
}

/// The first digits of a second's fraction.
std::string Fraction(int64_t microseconds, size_t digits) {
    std::string fraction;
    AppendNumber(fraction, int(microseconds), 6);
    return fraction.substr(0, digits);
}

/// Appends the fraction without the zeros at its end. For a whole second, also removes the point before it.
void AppendFraction(std::string& text, int64_t microseconds, size_t digits) {
    std::string fraction = Fraction(microseconds, digits);
    fraction.resize(fraction.find_last_not_of('0') + 1);
    if (fraction.empty() && text.ends_with('.')) text.pop_back();
    text += fraction;
}

}  // namespace

DateTime DateTime::At(int64_t microseconds) {
    DateTime date;
    date.microseconds = std::clamp<int64_t>(microseconds, 0, lastMoment);
    return date;
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
    const Fields fields{year, month, day, hour, minute, second};
    microseconds = fields.Microseconds().value_or(0);
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
    const int64_t earliest = -daysTo1970 * day / 1000, latest = (lastMoment - daysTo1970 * day) / 1000;
    return At(std::clamp(milliseconds, earliest, latest) * 1000 + daysTo1970 * day);
}

DateTime DateTime::Parse(std::string_view text) {
    return At(LenientReader(text).Read().value_or(0));
}

std::optional<DateTime> DateTime::ParseExact(std::string_view text) {
    constexpr std::string_view form = "0000-00-00 00:00:00";
    if (text.size() != form.size()) return std::nullopt;
    for (size_t i = 0; i < form.size(); ++i) {
        if (form[i] == '0' ? !IsDigit(text[i]) : text[i] != form[i]) return std::nullopt;
    }
    const std::optional<int64_t> microseconds = LenientReader(text).Read();
    if (!microseconds) return std::nullopt;
    return At(*microseconds);
}

int DateTime::Year() const {
    return int(DateOf(microseconds).year());
}
int DateTime::Month() const {
    return int(unsigned(DateOf(microseconds).month()));
}
int DateTime::Day() const {
    return int(unsigned(DateOf(microseconds).day()));
}
int DateTime::Weekday() const {
    return int((microseconds / day + 1) % 7);
}
int DateTime::Hour() const {
    return int(microseconds % day / hour);
}
int DateTime::Minute() const {
    return int(microseconds % hour / minute);
}
int DateTime::Second() const {
    return int(microseconds % minute / second);
}
DateTime DateTime::StartOfDay() const {
    return At(microseconds - microseconds % day);
}
int64_t DateTime::UnixMilliseconds() const {
    return microseconds / 1000 - daysTo1970 * day / 1000;
}
int64_t DateTime::UnixSeconds() const {
    return microseconds / second - daysTo1970 * day / second;
}

DateTime DateTime::AddSeconds(double seconds) const {
    const double sum = double(microseconds) + seconds * 1e6;
    if (!(sum > 0)) return {};
    if (sum >= double(lastMoment)) return At(lastMoment);
    return At(microseconds + std::llround(seconds * 1e6));
}

std::string DateTime::Text(std::string_view pattern) const {
    std::string text;
    const int twelveHour = (Hour() + 11) % 12 + 1;
    while (!pattern.empty()) {
        const char letter = pattern.front();
        const size_t count = std::min(pattern.find_first_not_of(letter), pattern.size());
        pattern.remove_prefix(count);
        switch (letter) {
            case 'd':
                if (count > 2)
                    AppendName(text, weekdays[size_t(Weekday())], count);
                else
                    AppendNumber(text, Day(), count);
                break;
            case 'M':
                if (count > 2)
                    AppendName(text, months[size_t(Month() - 1)], count);
                else
                    AppendNumber(text, Month(), count);
                break;
            case 'y':
                AppendNumber(text, count > 2 ? Year() : Year() % 100, count);
                break;
            case 'H':
                AppendNumber(text, Hour(), count);
                break;
            case 'h':
                AppendNumber(text, twelveHour, count);
                break;
            case 'm':
                AppendNumber(text, Minute(), count);
                break;
            case 's':
                AppendNumber(text, Second(), count);
                break;
            case 't':
                text += Hour() < 12 ? "AM" : "PM";
                break;
            case 'f':
                text += Fraction(microseconds % second, count);
                break;
            case 'F':
                AppendFraction(text, microseconds % second, count);
                break;
            default:
                text.append(count, letter);
        }
    }
    return text;
}

}  // namespace harvale
