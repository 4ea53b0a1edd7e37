#pragma once

#include <string>
#include <vector>

#include "engine/draw/Material.h"

namespace talvenor {

/// Sparks, dust and coins: many small things that fly off and vanish. Nothing moves when nobody watches the
/// screen, so a battle without a window pays nothing.
class ParticleBurst final : public Renderer {
public:
    struct Particle {
        Vector3 position, velocity;  // in the world
        float lifetime, remaining;   // seconds; one with nothing remaining vanishes
        float size;
    };

    std::string picture;  // a soft disc when it is empty
    Color color{}, endColor{1, 1, 1, 0};
    int burst = 12;      // at once when it starts
    float rate = 0;      // a second, while it plays
    float duration = 1;  // seconds of playing; then it begins again if it loops
    bool loops = false;
    bool playsAtOnce = true;  // whenever it comes into action
    float startLifetime = 0.8f;
    float startSpeed = 3;
    float startSize = 0.15f;
    float spread = 180;  // degrees off the object's up direction
    float gravity = 0;
    bool glows = true;
    float lowest = 0;  // in the world they are seen at this height at least
    int most = 100;

    /// With everything of its kind below the object.
    void Play();
    /// No new ones; those in the air live on.
    void StopEmitting();
    void Clear();

    void Emit(int count);
    bool IsPlaying() const { return playing_; }
    /// Plays, or some are still in the air.
    bool IsAlive() const { return playing_ || !particles_.empty(); }
    /// Those in the air, to steer them.
    std::vector<Particle>& Particles() { return particles_; }

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void Draw(Painter& painter, const Camera* camera) override;

private:
    void Start();
    std::vector<Particle> particles_;
    bool playing_ = false;
    float time_ = 0, owed_ = 0;  // particles that the rate has not yet made up to a whole
};

}  // namespace talvenor
