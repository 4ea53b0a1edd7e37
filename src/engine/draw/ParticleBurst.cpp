#include "engine/draw/ParticleBurst.h"

#include <cmath>
#include <numbers>

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/draw/Screen.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(ParticleBurst, Extends<Renderer>(),
         MEMBERS(picture, color, endColor, burst, rate, duration, loops, playsAtOnce, startLifetime,
                 startSpeed, startSize, spread, gravity, lowest, most));

// Returns a random number. It doesn't come from the battle's source, because effects must not change how the
// battle goes.
static float RandomBetween(float from, float to) {
    static Random source;
    return source.Float(from, to);
}

void ParticleBurst::Play() {
    for (const Ref<ParticleBurst>& burst : Owner().GetAllInChildren<ParticleBurst>()) burst->Start();
}

void ParticleBurst::StopEmitting() {
    for (const Ref<ParticleBurst>& burst : Owner().GetAllInChildren<ParticleBurst>(true))
        burst->playing_ = false;
}

void ParticleBurst::Clear() {
    for (const Ref<ParticleBurst>& burst : Owner().GetAllInChildren<ParticleBurst>(true))
        burst->particles_.clear();
}

void ParticleBurst::Start() {
    playing_ = true;
    time_ = owed_ = 0;
    Emit(burst);
}

void ParticleBurst::Emit(int count) {
    if (!Screen::IsWatched() || !IsEnabledAndShown()) return;
    const Transform& place = GetTransform();
    Vector3 scale = place.Scale();
    for (; count > 0 && static_cast<int>(particles_.size()) < most; --count) {
        float off = std::acos(RandomBetween(std::cos(spread * std::numbers::pi_v<float> / 180), 1));
        float around = RandomBetween(0, 2 * std::numbers::pi_v<float>);
        Vector3 direction{std::sin(off) * std::cos(around), std::cos(off), std::sin(off) * std::sin(around)};
        float lifetime = startLifetime * RandomBetween(0.7f, 1);
        particles_.push_back(
            {place.Position(),
             Rotate(place.Rotation(), direction) * (startSpeed * scale.x * RandomBetween(0.6f, 1)), lifetime,
             lifetime, startSize * scale.x * RandomBetween(0.7f, 1.2f)});
    }
}

void ParticleBurst::OnEnabled() {
    if (playsAtOnce) Start();
}

void ParticleBurst::OnDisabled() {
    playing_ = false;
    particles_.clear();
}

void ParticleBurst::OnFrame() {
    float step = Clock::FrameTime();
    for (Particle& particle : particles_) {
        particle.remaining -= step;
        particle.velocity.y -= gravity * step;
        particle.position += particle.velocity * step;
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.remaining <= 0; });
    if (!playing_) return;
    time_ += step;
    owed_ += rate * step;
    Emit(static_cast<int>(owed_));
    owed_ -= std::floor(owed_);
    if (time_ < duration) return;
    if (loops)
        Start();
    else
        playing_ = false;
}

void ParticleBurst::Draw(Painter& painter, const Camera* camera) {
    const PictureRef shown = Pictures::Find(picture);
    for (const Particle& particle : particles_) {
        const auto spot = FlatFigure::ScreenPointAbove(particle.position, camera, lowest);
        if (!spot) continue;
        const float age = 1 - particle.remaining / particle.lifetime, gone = age * age;
        const float radius = particle.size * spot->scale / 2 * (1 - 0.5f * gone);
        auto mix = [&](float from, float to) { return from + (to - from) * gone; };
        Color now = WithMaterial({mix(color.r, endColor.r), mix(color.g, endColor.g),
                                  mix(color.b, endColor.b), mix(color.a, endColor.a)});
        painter.Image(shown, {spot->place.x - radius, spot->place.y - radius, 2 * radius, 2 * radius}, now);
    }
}

}  // namespace talvenor
