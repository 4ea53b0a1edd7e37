#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Plays its object's animation or sound when another object touches it. The code that notices the contact
/// has to call the operation on the object: Call("OnCollisionEnter") or Call("OnTriggerEnter").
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

/// Clears the old particles whenever its object is shown.
struct ParticleClearOnEnable : Component {
    void OnEnabled() override;
};

}  // namespace talvenor
