#pragma once
/// Places its children one after another and goes on in a new row, or column, where the next one does not fit.
///
/// A last row that is not full starts where the others start: it is aligned as if it held as many children as the row
/// before. Aligned to the lower edge, rows pile up from the bottom and run from right to left. Children keep the size
/// they have; those that are to be stretched need a `LayoutElement`.

#include "engine/ui/Layout.h"

namespace harvale {

class FlowLayoutCustom : public LayoutGroup {
    HARVALE_COMPONENT(FlowLayoutCustom)
public:
    Axis startAxis = Axis::Horizontal;  ///< horizontal makes rows, vertical columns
    float SpacingX = 0, SpacingY = 0;
    bool ExpandHorizontalSpacing = false;  ///< spreads the spare length of a row, or column, over its gaps
    /// Stretches the children: along a row they share its spare length, across it they become as high as the row. The
    /// same for columns.
    bool ChildForceExpandWidth = false, ChildForceExpandHeight = false;
    bool keepsColumns = false;  ///< stretches the children of a last row as if the row were full
    bool invertOrder = false;   ///< begins with the last child; only for rows at the lower or columns at the right edge

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

protected:
    size_t SettingsHash() const override;

private:
    /// A row or column: "along" is the start axis, "across" the other one.
    struct Bar {
        size_t first = 0, end = 0;  ///< indices in `_itemList`
        size_t places = 0;          ///< number of children that share its length
        float length = 0;           ///< length by which it is aligned
        float thickness = 0;
        float offset = 0;  ///< distance from the edge at which the bars begin
    };
    Axis Along() const { return startAxis; }
    Axis Across() const { return startAxis == Axis::Horizontal ? Axis::Vertical : Axis::Horizontal; }
    float Spacing(Axis axis) const { return axis == Axis::Horizontal ? SpacingX : SpacingY; }
    bool Expands(Axis axis) const { return axis == Axis::Horizontal ? ChildForceExpandWidth : ChildForceExpandHeight; }
    bool BeginsAtFarEdge() const { return AlignmentAlong(Across()) == 1; }
    float WorkingLength() const { return rect().Size()[int(Along())] - PaddingAlong(Along()); }
    float LengthOf(const RectTransform& child) const;

    void CollectItems();
    void MakeBars();
    void AlignLastBar();
    size_t PlacesFor(float length) const;  ///< how many children of that length fit into a bar
    float PlaceOfBar(const Bar& bar) const;
    void LayoutAlong(const Bar& bar);
    void LayoutAcross(const Bar& bar);

    std::vector<RectTransform*> _itemList;
    std::vector<Bar> bars;
    float total = 0;  // thickness of all bars with gaps and padding
};

}  // namespace harvale
