#include "engine/draw/JoinedItems.h"

#include <map>
#include <tuple>

namespace harvale {

namespace {

/// Width of the squares of ground whose items are joined: what lies outside the picture must still be left out.
constexpr float SQUARE = 24;

auto GroupOf(const DrawItem& item) {
    return std::tuple(item.material, item.mesh->IsSmooth(), item.castsShadow, item.receivesShadow,
                      std::floor(item.toWorld[3].x / SQUARE), std::floor(item.toWorld[3].z / SQUARE));
}

}  // namespace

JoinedItems::JoinedItems(std::span<const DrawItem> items) {
    std::map<decltype(GroupOf(items[0])), Mesh*> groups;
    for (const DrawItem& item : items) {
        if (!item.mesh || item.mesh->IsEmpty()) continue;
        Mesh*& mesh = groups[GroupOf(item)];
        if (!mesh) {
            mesh = meshes.emplace_back(std::make_unique<Mesh>()).get();
            joined.push_back({.mesh = mesh,
                              .material = item.material,
                              .castsShadow = item.castsShadow,
                              .receivesShadow = item.receivesShadow,
                              .standsStill = true});
        }
        mesh->Append(*item.mesh, item.toWorld);
    }
}

void JoinedItems::AddTo(DrawList& list) const {
    for (const DrawItem& item : joined) list.Add(item);
}

}  // namespace harvale
