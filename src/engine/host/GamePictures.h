#pragma once
/// The game's own pictures by name: "model:cow", or "model:cow@1024" for a width of 1024 pixels. Interface images and
/// code get them from `Image::OwnPicture`.

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/draw/ModelPictures.h"
#include "engine/paint/Picture.h"

namespace harvale {

class GamePictures {
public:
    /// Null for names that are not the game's own.
    std::shared_ptr<const Picture> Find(const std::string& name);
    /// Call it before the first picture is drawn.
    void SetDevice(GraphicsDevice& device) { models = std::make_unique<ModelPictures>(device); }

private:
    std::shared_ptr<const Picture> Make(const std::string& address);

    std::unique_ptr<ModelPictures> models;
    std::unordered_map<std::string, std::shared_ptr<const Picture>> known;
};

}  // namespace harvale
