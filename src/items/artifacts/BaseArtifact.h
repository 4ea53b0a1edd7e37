#pragma once

#include "battle/units/UnitValues.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// What a worn artifact does in battle: an ability that belongs to no skill and runs until the battle is
/// over. `Owner_` is its holder. Another unit can take the holder's place, and the artifact goes on as it
/// was.
class BaseArtifact : public HeroAbility, public IAbilitySwitchOwner {
public:
    void EnterState(AbilityController& controller) final;
    void Exit(AbilityController& controller) override;
    void SwitchCaster(const Ref<CCharacter>& newHolder) final;
    /// Takes back all stats that it has given to its holder, because most of them outlive the ability.
    void TakeBackAll() { given_.TakeBackAll(); }

protected:
    using Unit = const Ref<ICharacter>&;

    /// Adds its handlers to the holder's events, or takes them off.
    virtual void Follow(bool /*isOn*/) {}

    /// Changes a stat of the holder. The amount can be changed later through the token.
    SoftToken Give(Stat stat, float percent, float flat);
    /// Changes a stat for some seconds, replacing what the artifact gave to that stat before.
    void GiveFor(float seconds, Stat stat, float percent, float flat);

    template <auto Method, class Event, class T>
    static void Listen(bool isOn, Event& event, T* me) {
        event.template Remove<Method>(me);
        if (isOn) event.template Add<Method>(me);
    }

private:
    Placed<Stat> given_;
};

}  // namespace talvenor
