#pragma once

#include <memory>
#include <vector>

#include "battle/values/DamageType.h"
#include "engine/core/Pooled.h"
#include "engine/core/Ref.h"

namespace talvenor {

class BaseCharacter;
class SceneObject;
namespace EffectOnNormalAttack {
class Effect_;
}

/// One normal attack on its way from attacker to victim.
struct BasicAttackData {
    Ref<SceneObject> Launcher;
    Ref<BaseCharacter> attacker;
    float dmgDealt = 0;
    float preMitigatedDamage = 0;  // before the victim's protection
    DamageType dmgType{};
    IgnoreResistant ignoreResist = IgnoreResistant::None;
    float ManaReceivePercent = 1;  // multiplies the attacker's fury for it, but not that for a kill
    float PercentIgnoreDodge = 0;  // chance to ignore evasion: 0.25 is 25%
    bool isCritDmg = false;
    PooledList<std::shared_ptr<EffectOnNormalAttack::Effect_>> EffectsOnNormalAttack;

    void IncreaseAttackDamage(float percent) {
        dmgDealt += dmgDealt * percent / 100;
        preMitigatedDamage = dmgDealt;
    }
};

/// Refers to an attack, which returns to its pool with the last reference.
using BasicAttack = std::shared_ptr<BasicAttackData>;

/// Takes the records of normal attacks from a pool, because a fight makes very many.
class BasicAttackCreater {
public:
    static BasicAttack Create();
    static BasicAttack Create(const BasicAttackData& data);
};

}  // namespace talvenor
