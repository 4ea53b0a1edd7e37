#pragma once

#include <string>
#include <vector>

#include "engine/draw/Material.h"

namespace talvenor {

/// Many small particles that fly off and vanish, such as sparks. If nobody watches the screen, as on a
/// server, it emits none.
class ParticleBurst final : public Renderer {
public:
    struct Particle {
        Vector3 position, velocity;  // in the world
        float lifetime, remaining;   // seconds; a particle vanishes when none remain
        float size;
    };

    std::string picture = "Theme/spark";
    Color color{}, endColor{1, 1, 1, 0};  // of a new spark, and of one that is about to vanish
    int burst = 12;                       // particles emitted each time it begins
    float rate = 0;                       // particles per second while it plays
    float duration = 1;                   // seconds of playing; then it begins again if it loops
    bool loops = false;
    bool playsAtOnce = true;  // starts whenever it is enabled
    float startLifetime = 0.8f;
    float startSpeed = 3;
    float startSize = 0.3f;
    float spread = 180;  // greatest angle to the object's up direction, in degrees
    float gravity = 0;
    float lowest = 0;  // in the world, lower particles appear at this height
    int most = 100;

    /// Plays the bursts of the object and of all shown objects below it.
    void Play();
    /// Stops the bursts of the object and of all objects below it. Particles in the air live on.
    void StopEmitting();
    void Clear();

    void Emit(int count);
    bool IsPlaying() const { return playing_; }
    bool IsAlive() const { return playing_ || !particles_.empty(); }
    /// Returns the particles in the air, so that code can steer them.
    std::vector<Particle>& Particles() { return particles_; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void Draw(Painter& painter, const Camera* camera) override;

private:
    void Start();
    std::vector<Particle> particles_;
    bool playing_ = false;
    float time_ = 0, owed_ = 0;  // owed_: the fraction of a particle that is due so far
};

}  // namespace talvenor
