#pragma once

#include "battle/actions/BuffActions.h"
#include "battle/actions/DamageActions.h"
#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXSettings.h"
#include "heroes/abilities/HeroAbility.h"
#include "heroes/abilities/Pulse.h"

namespace talvenor {

/// Raises shrines on the board. The first unit to stand on one is healed if it is an ally, and struck if it
/// is an enemy.
class RagnukAbility1 : public HeroAbility, public ISonata {
public:
    int AmountShrine = 1;  // how many he raises each time; twice as many at the start
    float CooldownToRaiseShrine = 8;
    float TimeDelayToRaise = 1;  // until a shrine works; 1 is half a second
    float Interval = 0.2f;       // between two checks of the shrines; 1 is half a second
    Ref<KSkill::CreateDamage> Damaged;
    Ref<KSkill::BuffHpBasedOnOwnerHp> BuffHP;
    std::shared_ptr<VFXSettings> ShrineVFX;
    bool IsLevel2 = false;  // raises more shrines whenever a unit dies
    bool IsLevel3 = false;  // shrines also stun enemies
    float StunTime = 1;

    Event<void(const Ref<ICharacter>& unit, AbilityController&, bool isAlly)> OnShrineTriggered;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(ShrineVFX); }
    void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) override;

private:
    struct Shrine {
        Vector2Int Grid;
        float TimeExists;
        Ref<SceneObject> VFX;
    };
    void Begin();
    void RaiseShrines();
    void CheckShrines(AbilityController& controller);
    void Trigger(const Ref<ICharacter>& unit, AbilityController& controller);
    void AnotherDead(const Ref<SceneObject>& body);

    PooledList<Shrine> shrines_;
    PooledList<Vector2Int> free_;
    float cooldown_ = 0, currentTime_ = 0;
    Pulse checks_;
};

}  // namespace talvenor
