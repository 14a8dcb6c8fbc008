#pragma once
/// Pictures that particles show instead of soft dots: a box of `assets/look/styles.json`, an icon, a few letters, or
/// several of these on each other.
///
///     "ParticleSystem": {"rate": 2, "face": {"box": "badge", "text": "+1"}}

#include <map>

#include "engine/draw/GraphicsDevice.h"
#include "engine/json/Fields.h"

namespace harvale {

struct ParticleFace {
    std::string box, icon, text;
    HARVALE_RECORD(ParticleFace, box, icon, text)

    bool IsEmpty() const { return box.empty() && icon.empty() && text.empty(); }
    auto operator<=>(const ParticleFace&) const = default;
};

class ParticlePictures {
public:
    explicit ParticlePictures(GraphicsDevice& device) : device(device) {}

    /// The picture of a face, drawn at the first call and then kept. Null for an empty face.
    const Texture* Find(const ParticleFace& face);

private:
    Texture Draw(const ParticleFace& face) const;

    GraphicsDevice& device;
    std::map<ParticleFace, Texture> pictures;
};

}  // namespace harvale
