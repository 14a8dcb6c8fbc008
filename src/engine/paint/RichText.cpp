/*
 * Splits marked-up text into plain text, runs of equal look and link ids. Reader copies text up to
 * a tag, then changes its current run; before the look changes, the text gathered so far is closed
 * as a run. Open tags are kept with the look that preceded them, so that a closing tag can bring
 * back what its own tag changed. The runs therefore follow each other without gaps, and the last
 * one ends where the text ends. Text that isn't rich skips the Reader and becomes a single run.
 */
#include "engine/paint/RichText.h"

#include <charconv>
#include <cmath>
#include <optional>

#include "engine/draw/Palette.h"
#include "engine/text/Text.h"

namespace harvale {
namespace {

enum class Tag : uint8_t { Bold, Underline, Strike, Italic, Color, Size, Indent, Link };

struct TagName {
    std::string_view name;
    Tag tag;
    // Must match the markup: `<b=1>` and `<color>` both stay in the text as they are.
    bool takesValue;
};
constexpr TagName tags[] = {{"b", Tag::Bold, false},       {"u", Tag::Underline, false}, {"s", Tag::Strike, false},
                            {"i", Tag::Italic, false},     {"color", Tag::Color, true},  {"size", Tag::Size, true},
                            {"indent", Tag::Indent, true}, {"link", Tag::Link, true}};

/// Common colour names, which texts of the server use, and the game's own colours that replace them: those read better
/// on light paper.
constexpr std::pair<std::string_view, std::string_view> commonColors[] = {
    {"yellow", "corn"}, {"red", "failureText"}, {"green", "successText"}, {"blue", "info"},
    {"black", "ink"},   {"grey", "inkSoft"},    {"gray", "inkSoft"},      {"purple", "berry"}};

const TagName* FindTag(std::string_view name) {
    for (const TagName& each : tags) {
        if (EqualsIgnoreCase(each.name, name)) return &each;
    }
    return nullptr;
}

std::string_view WithoutQuotes(std::string_view value) {
    // Both ends must carry the same quote mark. The size check keeps a lone quote from counting as
    // both.
    if (value.size() >= 2 && (value.front() == '"' || value.front() == '\'') && value.back() == value.front()) {
        return value.substr(1, value.size() - 2);
    }
    return value;
}

/// A length such as "40", "80%", "1em" or "+4"; `unit` is the font size it refers to.
std::optional<float> ReadLength(std::string_view text, float unit, bool mayBeStep) {
    // With a font size of 30, "+4" gives 34, "-4" gives 26, "80%" gives 24 and "1em" gives 30.
    // Where steps aren't allowed, "+4" is simply 4.
    const bool isStep = mayBeStep && !text.empty() && (text[0] == '+' || text[0] == '-');
    // `from_chars` takes a minus sign but refuses a plus.
    if (!text.empty() && text[0] == '+') text.remove_prefix(1);
    float number = 0;
    const auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), number);
    // `from_chars` also reads "inf" and "nan", which would spoil the layout as sizes.
    if (problem != std::errc() || !std::isfinite(number)) return std::nullopt;
    const std::string_view suffix = text.substr(size_t(end - text.data()));
    if (suffix == "em") return number * unit;
    if (suffix == "%") return number / 100 * unit;
    if (!suffix.empty() && suffix != "px") return std::nullopt;
    return isStep ? unit + number : number;
}

/// An open tag, with the look of the text before it.
struct OpenTag {
    Tag tag;
    TextRun before;
};

class Reader {
public:
    // Keeps references to the style and the target and a view of the markup, so these must outlive
    // the reader. The first run has the plain look of the style.
    Reader(std::string_view markup, const TextStyle& style, RichText& into) : markup(markup), style(style), into(into) {
        run.font = style.font;
        run.size = style.size;
        run.color = style.color;
    }

    void ReadAll() {
        size_t at = 0;
        while (at < markup.size()) {
            const size_t tag = markup.find('<', at);
            // Without a further tag, `tag` is npos and the count is cut to the rest of the markup.
            into.text += markup.substr(at, tag - at);
            if (tag == std::string_view::npos) break;
            const size_t end = markup.find('>', tag);
            if (end != std::string_view::npos && ReadTag(markup.substr(tag + 1, end - tag - 1))) {
                at = end + 1;
            } else {
                // Copies just the bracket and goes on right behind it, so a real tag further on is
                // still found. In "a < b <b>c", the first try reads " b <b" and fails; the second
                // finds `<b>`.
                into.text += '<';
                at = tag + 1;
            }
        }
        CloseRun();
    }

private:
    bool ReadTag(std::string_view inside) {
        if (!inside.empty() && inside[0] == '/') return EndTag(inside.substr(1));
        const size_t equals = inside.find('=');
        const TagName* found = FindTag(inside.substr(0, equals));
        if (!found || found->takesValue != (equals != std::string_view::npos)) return false;
        const std::string_view value = found->takesValue ? WithoutQuotes(inside.substr(equals + 1)) : "";
        // Works on a copy: when the value can't be read, the current look and the open tags stay
        // untouched and the tag is shown as text.
        TextRun changed = run;
        if (!Apply(found->tag, value, changed)) return false;
        open.push_back({found->tag, run});
        ChangeTo(changed);
        return true;
    }

    bool Apply(Tag tag, std::string_view value, TextRun& changed) {
        switch (tag) {
            case Tag::Bold:
                // Starts from the style's font, not the current one, so nested bold tags don't get
                // bolder still.
                changed.font = BolderThan(style.font);
                return true;
            case Tag::Underline:
                changed.isUnderlined = true;
                return true;
            case Tag::Strike:
                changed.isStruck = true;
                return true;
            case Tag::Italic:
                // Accepted without a change, which takes the tag out of the text.
                return true;
            case Tag::Color:
                return SetColor(value, changed);
            case Tag::Size:
                // Relative sizes refer to the current size, so they multiply when nested: 50%
                // within 50% of 40 is 10.
                return SetLength(ReadLength(value, run.size, true), changed.size);
            case Tag::Indent:
                return SetLength(ReadLength(value, run.size, false), changed.indent);
            case Tag::Link:
                return SetLink(value, changed);
        }
        return false;
    }

    /// Sets the colour, except in links when the style has a colour for them: all links shall look alike.
    bool SetColor(std::string_view value, TextRun& changed) const {
        for (const auto& [common, ours] : commonColors) {
            if (EqualsIgnoreCase(value, common)) value = ours;
        }
        const auto color = Palette::Read(value);
        const bool isStyledLink = changed.link >= 0 && style.linkColor.a > 0;
        if (color && !isStyledLink) changed.color = *color;
        // A readable colour counts as success even where the link colour wins; otherwise the tag
        // would show up in the text.
        return color.has_value();
    }

    static bool SetLength(std::optional<float> length, float& target) {
        if (length) target = *length;
        return length.has_value();
    }

    bool SetLink(std::string_view id, TextRun& changed) {
        // The index is taken before the id is added, so it points at the new entry. Two links with
        // the same id get separate entries.
        changed.link = int(into.links.size());
        into.links.emplace_back(id);
        if (style.linkColor.a > 0) changed.color = style.linkColor;
        return true;
    }

    /// Ends the last open tag of this name. Tags may be closed in any order: those that were opened after it stay in
    /// force.
    bool EndTag(std::string_view name) {
        const TagName* found = FindTag(name);
        if (!found) return false;
        // Searches from the newest tag backwards. If none of this kind is open, the closing tag is
        // still swallowed.
        for (size_t i = open.size(); i-- > 0;) {
            if (open[i].tag != found->tag) continue;
            TextRun changed = run;
            // Brings back just what this kind of tag sets. In `<b><color=red>x</b>y`, the y loses
            // the bold font but stays red.
            Restore(found->tag, open[i].before, changed);
            open.erase(open.begin() + long(i));
            ChangeTo(changed);
            break;
        }
        return true;
    }

    static void Restore(Tag tag, const TextRun& before, TextRun& changed) {
        switch (tag) {
            case Tag::Bold:
                changed.font = before.font;
                break;
            case Tag::Underline:
                changed.isUnderlined = before.isUnderlined;
                break;
            case Tag::Strike:
                changed.isStruck = before.isStruck;
                break;
            case Tag::Italic:
                break;
            case Tag::Color:
                changed.color = before.color;
                break;
            case Tag::Size:
                changed.size = before.size;
                break;
            case Tag::Indent:
                changed.indent = before.indent;
                break;
            case Tag::Link:
                changed.link = before.link;
                // SetLink may have changed the colour as well, so it goes back together with the
                // link.
                changed.color = before.color;
                break;
        }
    }

    void ChangeTo(const TextRun& changed) {
        // A tag without visible effect, such as `<b>` within `<b>`, doesn't split the run.
        if (changed.LooksLike(run)) return;
        CloseRun();
        run = changed;
    }

    void CloseRun() {
        const size_t start = into.runs.empty() ? 0 : into.runs.back().end;
        // Skips runs without text: `<b><u>x` yields one run that is bold and underlined, not an
        // empty bold one before it.
        if (into.text.size() == start) return;
        run.end = into.text.size();
        into.runs.push_back(run);
    }

    std::string_view markup;
    const TextStyle& style;
    RichText& into;
    TextRun run;
    std::vector<OpenTag> open;
};

}  // namespace

// Leaves out `end`, as that is a position and not part of the look.
bool TextRun::LooksLike(const TextRun& other) const {
    return font == other.font && size == other.size && color == other.color && indent == other.indent &&
           link == other.link && isUnderlined == other.isUnderlined && isStruck == other.isStruck;
}

void RichText::Read(std::string_view markup, const TextStyle& style) {
    text.clear();
    runs.clear();
    links.clear();
    // "a<b>c</b>" becomes "ac" with runs ending at 1 and 2.
    if (style.isRich) return Reader(markup, style, *this).ReadAll();
    text = markup;
    // Empty text gets no run, just as in the Reader.
    if (!text.empty()) runs.push_back({text.size(), style.font, style.size, style.color});
}

}  // namespace harvale
