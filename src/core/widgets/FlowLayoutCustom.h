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
    /// Along a row the children share its spare length; across it they grow as high as the row. Columns likewise.
    bool ChildForceExpandWidth = false, ChildForceExpandHeight = false;
    bool keepsColumns = false;  ///< in a last row that is not full, children are stretched as if it were
    bool invertOrder = false;   ///< the last child comes first, in rows at the lower and columns at the right edge

    void Measure(Axis axis) override;
    void Arrange(Axis axis) override;

protected:
    size_t SettingsMark() const override;

private:
    /// A row or column: "along" is the start axis, "across" the other one.
    struct Bar {
        size_t first = 0, end = 0;  ///< of `_itemList`
        size_t places = 0;          ///< that share its length
        float length = 0;           ///< that it is aligned by
        float thickness = 0;
        float offset = 0;  ///< from the edge at which the bars begin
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
