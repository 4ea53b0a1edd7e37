#pragma once

#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// The effect of a worn artifact in a battle: an ability that belongs to no skill. `Owner_` is the holder.
class BaseArtifact : public HeroAbility, public IAbilitySwitchOwner {
public:
    void EnterState(AbilityController& controller) final;
    void Exit(AbilityController& controller) override;
    void SwitchCaster(const Ref<CCharacter>& newHolder) final;
    /// Undoes the stat changes that were made with Give, because most of them would outlive the ability.
    using HeroAbility::TakeBackAll;

protected:
    /// Adds the artifact's handlers to the holder's events, or removes them.
    virtual void Follow(bool /*isOn*/) {}

    template <auto Method, class Event, class T>
    static void Listen(bool isOn, Event& event, T* me) {
        event.template Remove<Method>(me);
        if (isOn) event.template Add<Method>(me);
    }
};

}  // namespace talvenor
