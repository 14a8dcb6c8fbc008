#include "engine/world/ParticleSystem.h"

#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/paint/Picture.h"
#include "engine/scene/World.h"
#include "engine/world/PhysicsWorld.h"

namespace harvale {

HARVALE_DEFINE_COMPONENT_WITH_ACTIONS(ParticleSystem, Component, (Play, Stop), burst, rate, duration, seconds, speed,
                                      spread, gravity, startSize, endSize, startColor, endColor, area, isGlowing,
                                      movesWithObject, playsItself, endsOnTouch, face)

namespace {

/// Limit for one system: more particles would only cost time.
constexpr size_t mostParticles = 500;

/// Random numbers for particles only: they must not change those of the game, which tests seed.
Random& Chance() {
    static Random chance(1);
    return chance;
}

/// A direction at most `degrees` away from straight up.
Vec3 Upwards(float degrees) {
    const float lowest = std::cos(glm::radians(degrees));
    const float y = Chance().Range(lowest, 1.0F), turn = Chance().Range(0.0F, glm::radians(360.0F));
    const float aside = std::sqrt(std::max(0.0F, 1 - y * y));
    return {aside * std::cos(turn), y, aside * std::sin(turn)};
}

}  // namespace

void ParticleSystem::OnEnable() {
    if (playsItself) Start();
}

void ParticleSystem::OnDisable() {
    particles.clear();
    isPlaying = false;
}

void ParticleSystem::Play() {
    object().ForEachDescendant(StaticType(), false,
                               [](Component& system) { static_cast<ParticleSystem&>(system).Start(); });
}

void ParticleSystem::Stop() {
    object().ForEachDescendant(StaticType(), true,
                               [](Component& system) { static_cast<ParticleSystem&>(system).isPlaying = false; });
}

void ParticleSystem::Start() {
    if (!IsActiveAndEnabled()) return;
    isPlaying = true;
    playedSeconds = due = 0;
    Emit(burst);
}

void ParticleSystem::Emit(int count) {
    const Mat4 place = movesWithObject ? Mat4(1) : transform().LocalToWorld();
    const Quat turn = movesWithObject ? Quat(1, 0, 0, 0) : transform().Rotation();
    for (; count > 0 && particles.size() < mostParticles; --count) {
        const auto along = [](float size) { return Chance().Range(-size / 2, size / 2); };
        const Vec3 start = Vec3(place * Vec4(along(area.x), along(area.y), along(area.z), 1));
        particles.push_back({start, turn * Upwards(spread) * speed, 0, Chance().Range(0.0F, 360.0F)});
    }
}

void ParticleSystem::OnFrame() {
    const float passed = Clock::Get().FrameSeconds();
    for (Particle& particle : particles) {
        particle.age += passed;
        particle.velocity.y -= gravity * passed;
        particle.position += particle.velocity * passed;
    }
    std::erase_if(particles, [this](const Particle& particle) { return particle.age >= seconds; });
    if (isPlaying) EmitDue(passed);
}

void ParticleSystem::EmitDue(float passed) {
    playedSeconds += passed;
    due += rate * passed;
    const int whole = int(due);
    due -= float(whole);
    Emit(whole);
    if (duration > 0 && playedSeconds >= duration) isPlaying = false;
}

void ParticleSystem::OnFixedStep() {
    if (endsOnTouch && !particles.empty()) EndWhatTouches();
}

void ParticleSystem::EndWhatTouches() {
    // Collects all objects that were hit first: a handler may switch off colliders, this system or itself.
    std::vector<Ref<GameObject>> hit;
    const Mat4 space = Space();
    for (const Collider* collider : World::On<Collider>()) {
        if (collider->isTrigger) continue;
        const size_t touching = std::erase_if(particles, [&](const Particle& particle) {
            const Solid ball{Vec3(space * Vec4(particle.position, 1)), glm::mat3(1), Vec3(0), startSize / 2};
            return collider->WorldBounds().Overlaps(ball.WorldBounds()) && ball.SeparationFrom(collider->WorldSolid());
        });
        if (touching > 0) hit.emplace_back(collider->object());
    }
    const Ref<GameObject> self = object();
    for (const Ref<GameObject>& object : hit) PhysicsWorld::NotifyParticleHit(object, self);
}

void ParticleSystem::AddTo(DrawList& list, ParticlePictures& faces) const {
    if (particles.empty()) return;
    const Texture* texture = picture ? &picture->texture() : faces.Find(face);
    const Mat4 space = Space();
    const float scale = glm::length(Vec3(space[0]));
    for (const Particle& particle : particles) {
        const float age = particle.age / seconds;
        list.Add(Billboard{.position = Vec3(space * Vec4(particle.position, 1)),
                           .size = Vec2(Lerp(startSize, endSize, age) * scale),
                           .color = Lerp(startColor, endColor, age),
                           .texture = texture,
                           .turnDegrees = texture ? 0 : particle.turnDegrees,
                           .isGlowing = isGlowing});
    }
}

}  // namespace harvale
