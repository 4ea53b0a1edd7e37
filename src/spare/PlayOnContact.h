#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Plays something of its object when another one touches it. Whoever notices the contact calls the operation
/// of that name on the object: Call("OnCollisionEnter") or Call("OnTriggerEnter").
class PlayOnContact : public Component {
public:
    bool playOnlyOnce = false;
    bool played = false;

protected:
    void Contact();
    virtual void Play() = 0;
};

class PlayAnimationOnCollider : public PlayOnContact {
public:
    void OnCollisionEnter() { Contact(); }

protected:
    void Play() override;
};
class PlayAnimationOnTrigger : public PlayAnimationOnCollider {
public:
    void OnTriggerEnter() { Contact(); }
};

class PlaySoundOnCollider : public PlayOnContact {
public:
    void OnCollisionEnter() { Contact(); }

protected:
    void Play() override;
};
class PlaySoundOnTrigger : public PlaySoundOnCollider {
public:
    void OnTriggerEnter() { Contact(); }
};

/// Begins each time without the particles of the last.
struct ParticleClearOnEnable : Component {
    void OnEnabled() override;
};

}  // namespace talvenor
