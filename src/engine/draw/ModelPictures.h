#pragma once
/// Pictures of models for cards and rows: seen from the front, a little from the right and from above, on a clear
/// background. Each is drawn when it is first asked for, and kept.

#include <map>

#include "engine/draw/Model.h"
#include "engine/draw/WorldRenderer.h"

namespace harvale {

class ModelPictures {
public:
    explicit ModelPictures(GraphicsDevice& device);

    /// The size is in pixels of the screen. Whatever was being drawn into goes on afterwards. None until it is whole:
    /// that takes two calls, for a large picture more. Each should be in a frame of its own.
    std::shared_ptr<const Texture> Find(const Model& model, int width, int height);

private:
    struct Key {
        std::string model;
        int width, height;
        auto operator<=>(const Key&) const = default;
    };
    struct Kept {
        std::shared_ptr<const Texture> picture;
        int rows = 0;  // that are drawn
        bool isWhole = false;
    };
    void DrawMore(const Model& model, Kept& kept);

    GraphicsDevice& device;
    WorldRenderer renderer;
    DrawList list;
    /// For whole pictures and for parts of large ones. With its samples each is large: making one takes longer than the
    /// picture.
    RenderTarget wholeCanvas, partCanvas;
    std::map<Key, Kept> pictures;
};

}  // namespace harvale
