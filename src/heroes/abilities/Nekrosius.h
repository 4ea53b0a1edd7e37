#pragma once

#include "battle/presentation/VFXSettings.h"
#include "battle/services/BurnedDamagedManager.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// A burn that deals a percentage of the victim's maximum HP as damage at every tick.
class NekrosiusSignatureBurned : public Copied<NekrosiusSignatureBurned, BaseBurned> {
public:
    FlatValue PercentMaxHP;

    float CalculateDamagedValue(const Visitors& extra) override;
};

/// An aura: enemies in it receive less healing. At the highest level, they also have less
/// physical resistance.
class NekrosiusAbility1 : public HeroAbility {
public:
    Ref<TargetBehaviour> nekroPassiveAOETerm;
    float checkInsideInterval = 0.5f;
    float percentDecreaseHealing = 0;
    float percentDecreasePhysicResist = 0;
    NekrosiusSignatureBurned signatureBurnedConfig;
    std::shared_ptr<VFXSettings> signatureBurnedVfxSettings, grievousWoundsVfxSettings;

    // Set by the signature item, for the rest of the battle.
    bool isSignatureBurn = false;
    float percentMaxHPBurn = 0;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    struct EnemyDebuffData {
        Ref<ICharacter> character;
        BurnedDamagedManager::Record burn;
    };
    float RecalculateHPReceive(const Ref<ICharacter>&, float hp) {
        return hp * (1 - percentDecreaseHealing / 100);
    }
    void Debuff(const Ref<ICharacter>& unit);
    void Dissolve(const EnemyDebuffData& data);
    void DissolveAll();
    void OnDead(const Ref<ICharacter>&) { DissolveAll(); }

    float currentCheckTime_ = 0;
    PooledList<EnemyDebuffData> debuffDatas_;
    UnitHook<&CCharacter::PreReceiveHp, &NekrosiusAbility1::RecalculateHPReceive> wounded_;
    UnitHook<&CCharacter::OnRealDead, &NekrosiusAbility1::OnDead> death_;
};

}  // namespace talvenor
