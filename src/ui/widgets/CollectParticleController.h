#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

class Box;
class Picture;

/// Small pictures that burst out of one widget and fly to another, over all dialogs: coins on their way to
/// the bar that counts them. Other items fly as copies of their cells.
class CollectParticleController : public Component {
public:
    /// Returns how many pictures fly for an amount. One for each coin of a million would cover the screen.
    static int CountOf(int amount);

    /// Lets pictures fly from one widget to another, and calls `OnCollideTarget` for each one that arrives.
    /// Does nothing if nobody is watching the screen.
    static void Play(std::shared_ptr<const Picture> picture, const Ref<SceneObject>& from,
                     const Ref<SceneObject>& to, int amount, std::function<void()> OnCollideTarget = {});

    /// Lets a copy of the widget `from` fly to another one, and shrink to half its size.
    static void PlayCopy(const Ref<SceneObject>& from, const Ref<SceneObject>& to);

    /// Returns true while anything flies. A page that opened then would cover the place where it arrives.
    static bool IsFlying();

    void OnFrame() override;

private:
    struct Particle {
        Ref<SceneObject> object;
        Vector2 scatter{0};  // how far it leaves the straight way
        float age = 0;       // seconds; below 0 it waits for its burst
        float duration = 0;
        float scaleAtEnd = 1;
    };
    /// Returns null if nobody is watching the screen, or one of the widgets is missing.
    static CollectParticleController* Begin(const Ref<SceneObject>& from, const Ref<SceneObject>& to);
    void Launch(const std::shared_ptr<const Picture>& picture, int count);

    std::vector<Particle> particles_;
    Vector2 start_{0}, end_{0};  // on the screen
    Ref<SceneObject> target_;
    std::function<void()> OnCollideTarget_;
    Random random_;
};

}  // namespace talvenor
