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

    /// The model's picture. Null until it is complete, which takes 2 calls, and more for a large one. Make each call in
    /// a frame of its own. The size is in pixels of the screen. Keeps the current target.
    std::shared_ptr<const Texture> Find(const Model& model, int width, int height);

private:
    struct Key {
        std::string model;
        int width, height;
        auto operator<=>(const Key&) const = default;
    };
    struct Kept {
        std::shared_ptr<const Texture> picture;
        int rows = 0;  // number of rows drawn so far
        bool isWhole = false;
    };
    void DrawMore(const Model& model, Kept& kept);

    GraphicsDevice& device;
    WorldRenderer renderer;
    DrawList list;
    /// Canvases for whole pictures and for parts of large ones. Kept: making a canvas takes longer than drawing on it.
    RenderTarget wholeCanvas, partCanvas;
    std::map<Key, Kept> pictures;
};

}  // namespace harvale
