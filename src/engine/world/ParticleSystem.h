#pragma once
/// Small pictures that fly out of an object: sparks over a ripe field, a burst of harvest, bubbles in the lake.
///
///     {"name": "GrownFx", "ParticleSystem": {"rate": 6, "seconds": 1.2, "speed": 0.8, "startColor": "corn"}}
///
/// Particles start inside a box around the object and fly along its up axis. When the object moves, they stay behind
/// unless `movesWithObject` is set.

#include "engine/draw/DrawList.h"
#include "engine/draw/Palette.h"
#include "engine/scene/GameObject.h"
#include "engine/world/ParticlePictures.h"

namespace harvale {

class Picture;

class ParticleSystem : public Component {
    HARVALE_COMPONENT(ParticleSystem)
public:
    using ListedAs = ParticleSystem;

    int burst = 0;       ///< number of particles at the very beginning
    float rate = 10;     ///< particles a second after that
    float duration = 0;  ///< seconds until it stops by itself; 0 goes on until `Stop`
    float seconds = 1;   ///< lifetime of each particle
    float speed = 1;     ///< units a second at the start
    float spread = 20;   ///< degrees to all sides of the up axis; 180 flies everywhere
    float gravity = 0;   ///< units a second squared, downwards
    float startSize = 0.3F, endSize = 0.3F;
    Color startColor, endColor{1, 1, 1, 0};
    Vec3 area{0};  ///< size of the box in which particles start
    bool isGlowing = false;
    bool movesWithObject = false;  ///< particles move, turn and grow with the object
    bool playsItself = true;       ///< plays when its object is activated
    /// Particles end at the first solid collider. Its object gets `OnParticleCollision`, at most once a step for each
    /// collider.
    bool endsOnTouch = false;

    /// Plays from the beginning, together with the systems on objects below.
    void Play();
    /// Starts no new particles, here and on objects below; those that fly live to their end.
    void Stop();
    /// True from the start until `Stop`, or until `duration` has passed.
    bool IsPlaying() const { return isPlaying; }
    /// True while the system plays or its particles still fly. Doesn't include the systems on objects below.
    bool IsAlive() const { return isPlaying || !particles.empty(); }

    ParticleFace face;  ///< what particles show; soft dots when empty
    /// Shows any picture in place of `face`; null returns to `face`.
    void SetPicture(std::shared_ptr<const Picture> shown) { picture = std::move(shown); }

    void AddTo(DrawList& list, ParticlePictures& faces) const;

protected:
    void OnEnable() override;
    void OnDisable() override;
    void OnFrame() override;
    void OnFixedStep() override;

private:
    struct Particle {
        Vec3 position, velocity;
        float age, turnDegrees;
    };
    void Start();
    void Emit(int count);
    void EmitDue(float passed);
    void EndWhatTouches();
    /// Matrix from the space of `particles` to the world.
    Mat4 Space() const { return movesWithObject ? transform().LocalToWorld() : Mat4(1); }

    std::vector<Particle> particles;
    std::shared_ptr<const Picture> picture;
    float playedSeconds = 0, due = 0;
    bool isPlaying = false;
};

}  // namespace harvale
