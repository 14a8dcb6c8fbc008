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

    /// The size is in pixels of the screen. Whatever was being drawn into goes on afterwards.
    std::shared_ptr<const Texture> Find(const Model& model, int width, int height);

private:
    struct Key {
        std::string model;
        int width, height;
        auto operator<=>(const Key&) const = default;
    };
    Texture Draw(const Model& model, int width, int height);

    GraphicsDevice& device;
    WorldRenderer renderer;
    DrawList list;
    std::map<Key, std::shared_ptr<const Texture>> pictures;
};

}  // namespace harvale
