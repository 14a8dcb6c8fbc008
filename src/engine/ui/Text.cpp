#include "engine/paint/Painter.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Hasher.h"
#include "engine/ui/InterfaceKit.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(Text, Graphic, text_, style, size, align, wraps, cutsWithDots, isRich)

namespace {

/// Margin for taps on links: a finger is higher than a line.
constexpr float linkReach = 12;

}  // namespace

void Text::SetText(std::string text) {
    if (text_ == text) return;
    text_ = std::move(text);
    Repaint();
    if (HasObject() && object().rect()) Layout::Mark(rect());
}

void Text::SetShownCharacters(int count) {
    if (shownCharacters == count) return;
    shownCharacters = count;
    Repaint();
}

/// Updates the layout: the text may have changed while it was hidden.
void Text::OnEnable() {
    if (object().rect()) Layout::Mark(rect());
}

std::string Text::VisibleText() const {
    if (!Style().isRich) return text_;
    RichText content;
    content.Read(text_, {.isRich = true});
    return content.text;
}

TextStyle Text::Style() const {
    TextStyle shown = InterfaceKit::Get().look.Text(style);
    if (size > 0) shown.size = size;
    if (align) shown.align = *align;
    if (cutsWithDots) shown.maxLines = 1;
    shown.isWrapped = shown.isWrapped && wraps;
    shown.isRich = shown.isRich && isRich;
    return shown;
}

/// Texts in the default colour, ink, take the colour that goes with their box. Others keep theirs, unless the control
/// is disabled.
Color Text::DefaultColor() const {
    const Color styled = InterfaceKit::Get().look.Text(style).color;
    const bool isPlain = styled == Palette::Get("ink") || surfaceColor == Palette::Get("offText");
    return surfaceColor && isPlain ? *surfaceColor : styled;
}

size_t Text::LookHash() const {
    const int switches = (align ? int(*align) + 1 : 0) | wraps << 4 | cutsWithDots << 5 | isRich << 6;
    return Hasher().Add(style).Add(size).Add(size_t(switches)).Value();
}

const TextLayout& Text::Arranged() const {
    TextStyle shown = Style();
    shown.color = color();
    layout.Update(InterfaceKit::Get().fonts, text_, shown, rect().Size());
    return layout;
}

Vec2 Text::PreferredSize(float width) const {
    TextStyle shown = Style();
    shown.color = color();
    Fonts& fonts = InterfaceKit::Get().fonts;
    const float natural = layout.NaturalWidth(fonts, text_, shown);
    const float height = layout.HeightFor(fonts, text_, shown, width);
    return {width > 0 ? std::min(natural, width) : natural, height};
}

SizeHint Text::SizeHintAlong(Axis axis) const {
    if (axis == Axis::Horizontal) {
        const float width = PreferredSize(0).x;
        return {wraps || cutsWithDots ? 0 : width, width, 0};
    }
    const float height = PreferredSize(rect().Width()).y;
    return {0, height, 0};
}

std::string Text::LinkAt(Vec2 pixels) const {
    const std::optional<Vec2> point = Canvas::PointOn(rect(), pixels);
    const std::string* link = point ? Arranged().LinkAt(*point, linkReach) : nullptr;
    return link ? *link : "";
}

void Text::Paint(Painter& painter, Vec2) {
    painter.Text(Arranged(), Vec2(0), shownCharacters);
}

}  // namespace harvale
