#include "core/widgets/FlowLayoutCustom.h"

#include "engine/ui/Hasher.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT(FlowLayoutCustom, LayoutGroup, startAxis, SpacingX, SpacingY, ExpandHorizontalSpacing,
                         ChildForceExpandWidth, ChildForceExpandHeight, keepsColumns, invertOrder)

namespace {

/// Tolerance for rounding errors: a child that just fits into a bar must not move to the next one.
constexpr float rounding = 0.01F;

}  // namespace

size_t FlowLayoutCustom::SettingsHash() const {
    const int switches = int(startAxis) | ExpandHorizontalSpacing << 1 | ChildForceExpandWidth << 2 |
                         ChildForceExpandHeight << 3 | invertOrder << 4 | keepsColumns << 5;
    return Hasher().Add(Vec2(SpacingX, SpacingY)).Add(size_t(switches)).Value();
}

void FlowLayoutCustom::Measure(Axis axis) {
    if (axis == Across()) {
        MakeBars();
        return SetSizeHint(axis, {total, total, -1});
    }
    float greatestMinimum = 0;
    for (const RectTransform* child : Members()) {
        greatestMinimum = std::max(greatestMinimum, SizeHintOf(*child, axis).minimum);
    }
    SetSizeHint(axis, {greatestMinimum + PaddingAlong(axis), -1, -1});
}

void FlowLayoutCustom::Arrange(Axis axis) {
    MakeBars();
    for (const Bar& bar : bars) {
        if (axis == Along())
            LayoutAlong(bar);
        else
            LayoutAcross(bar);
    }
}

float FlowLayoutCustom::LengthOf(const RectTransform& child) const {
    return std::min(SizeHintOf(child, Along()).preferred, WorkingLength());
}

void FlowLayoutCustom::CollectItems() {
    _itemList = Members();
    if (invertOrder && BeginsAtFarEdge()) std::reverse(_itemList.begin(), _itemList.end());
}

void FlowLayoutCustom::MakeBars() {
    CollectItems();
    bars.clear();
    const float before = PaddingBefore(Across()), after = PaddingAlong(Across()) - before;
    float offset = BeginsAtFarEdge() ? after : before;
    for (size_t i = 0; i < _itemList.size(); ++i) {
        const float length = LengthOf(*_itemList[i]);
        if (bars.empty() || bars.back().length + Spacing(Along()) + length > WorkingLength() + rounding) {
            if (!bars.empty()) offset += bars.back().thickness + Spacing(Across());
            bars.push_back({.first = i, .length = -Spacing(Along()), .offset = offset});
        }
        Bar& bar = bars.back();
        bar.end = i + 1;
        bar.places = bar.end - bar.first;
        bar.length += Spacing(Along()) + length;
        bar.thickness = std::max(bar.thickness, SizeHintOf(*_itemList[i], Across()).preferred);
    }
    total = offset + (bars.empty() ? 0 : bars.back().thickness) + (BeginsAtFarEdge() ? before : after);
    AlignLastBar();
}

/// Aligns the last bar as if it held as many children as the one before, but no longer than the group. A single bar
/// that keeps columns is aligned as if it were full.
void FlowLayoutCustom::AlignLastBar() {
    if (bars.empty() || (bars.size() < 2 && !keepsColumns)) return;
    Bar& last = bars.back();
    const float length = LengthOf(*_itemList.back());
    const size_t places = bars.size() > 1 ? bars[bars.size() - 2].places : PlacesFor(length);
    if (keepsColumns) last.places = std::max(last.places, places);
    const auto count = float(places);
    // Leaves out one gap if stretched children don't keep columns: they then share its length, too.
    const float gaps = Expands(Along()) && !keepsColumns ? count - 2 : count - 1;
    const float full = length * count + Spacing(Along()) * gaps;
    last.length = std::max(last.length, std::min(full, WorkingLength()));
}

size_t FlowLayoutCustom::PlacesFor(float length) const {
    const float step = std::max(length + Spacing(Along()), 1.F);
    return size_t(std::max((WorkingLength() + Spacing(Along()) + rounding) / step, 1.F));
}

void FlowLayoutCustom::LayoutAlong(const Bar& bar) {
    const Axis along = Along();
    const auto count = float(bar.end - bar.first);
    const float spare = WorkingLength() - bar.length;
    const bool spreads = ExpandHorizontalSpacing && !Expands(along) && count > 1;
    const float extraLength = Expands(along) ? spare / float(bar.places) : 0;
    const float gap = Spacing(along) + (spreads ? spare / (count - 1) : 0);

    float position = PaddingBefore(along) + (Expands(along) || spreads ? 0 : spare * AlignmentAlong(along));
    for (size_t i = bar.first; i < bar.end; ++i) {
        RectTransform& child = *_itemList[BeginsAtFarEdge() ? bar.end - 1 - (i - bar.first) : i];
        const float length = std::min(LengthOf(child) + extraLength, WorkingLength());
        Place(child, along, position, length);
        position += length + gap;
    }
}

float FlowLayoutCustom::PlaceOfBar(const Bar& bar) const {
    const float size = rect().Size()[int(Across())];
    if (BeginsAtFarEdge()) return size - bar.offset - bar.thickness;
    return bar.offset + (size - total) * AlignmentAlong(Across());
}

void FlowLayoutCustom::LayoutAcross(const Bar& bar) {
    const Axis across = Across();
    for (size_t i = bar.first; i < bar.end; ++i) {
        RectTransform& child = *_itemList[i];
        const float size = Expands(across) ? bar.thickness : SizeHintOf(child, across).preferred;
        Place(child, across, PlaceOfBar(bar) + (bar.thickness - size) * AlignmentAlong(across), size);
    }
}

}  // namespace harvale
