#pragma once
/// Many items that stand still, joined into few large meshes: far cheaper to draw, as long as none of them changes.
///
///     const JoinedItems scenery(items);   // once, when the scene is built
///     scenery.AddTo(list);                // in every frame

#include <memory>

#include "engine/draw/DrawList.h"

namespace harvale {

class JoinedItems {
public:
    JoinedItems() = default;
    /// Joins neighbours that share a material. The materials must stay, the meshes of the items need not.
    explicit JoinedItems(std::span<const DrawItem> items);

    void AddTo(DrawList& list) const;
    size_t Count() const { return joined.size(); }

private:
    std::vector<std::unique_ptr<Mesh>> meshes;
    std::vector<DrawItem> joined;
};

}  // namespace harvale
