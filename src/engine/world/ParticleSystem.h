#pragma once
/// Small pictures that fly out of an object: sparks over a ripe field, a burst of harvest, bubbles in the lake.
///
///     {"name": "GrownFx", "ParticleSystem": {"rate": 6, "seconds": 1.2, "speed": 0.8, "startColor": "corn"}}
///
/// They start inside a box around the object, fly along its up axis, and stay in the world when it moves on unless
/// `movesWithObject`.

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

    int burst = 0;       ///< at the very beginning
    float rate = 10;     ///< a second after that
    float duration = 0;  ///< seconds until it stops by itself; 0 goes on until `Stop`
    float seconds = 1;   ///< that each particle lives
    float speed = 1;     ///< at the start, units a second
    float spread = 20;   ///< degrees to all sides of the up axis; 180 flies everywhere
    float gravity = 0;   ///< units a second squared, downwards
    float startSize = 0.3F, endSize = 0.3F;
    Color startColor, endColor{1, 1, 1, 0};
    Vec3 area{0};  ///< size of the box in which they start
    bool isGlowing = false;
    bool movesWithObject = false;  ///< and turns and grows with it
    bool playsItself = true;       ///< when its object is activated
    /// Ends at the first solid collider, whose object hears `OnParticleCollision` at most once a step.
    bool endsOnTouch = false;

    /// From the beginning, with all systems below it.
    void Play();
    /// No new ones; those that fly end in their own time.
    void Stop();
    /// New ones still come.
    bool IsPlaying() const { return isPlaying; }
    /// Plays, or some still fly. Those below it are asked by themselves.
    bool IsAlive() const { return isPlaying || !particles.empty(); }

    ParticleFace face;  ///< what they show; soft dots when it is empty
    /// The same with any picture; none goes back to `face`.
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
    /// Where the places of the particles count from.
    Mat4 Space() const { return movesWithObject ? transform().LocalToWorld() : Mat4(1); }

    std::vector<Particle> particles;
    std::shared_ptr<const Picture> picture;
    float playedSeconds = 0, due = 0;
    bool isPlaying = false;
};

}  // namespace harvale
