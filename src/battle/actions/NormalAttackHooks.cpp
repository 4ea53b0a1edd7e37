/*
 * Ties actions to the normal attacks of units in three ways: by striking at once, by adding shots
 * to an attack, and by answering melee attacks. The first does its whole work in `Act`. The other
 * two only hook their targets in `Act`; the work happens later in the hooked method, until
 * `Remove` or `Reset` unhooks them. What the hooked method needs beyond the event's arguments must
 * therefore be kept in the action.
 */
#include "battle/actions/NormalAttackHooks.h"

#include <algorithm>

#include "battle/actions/NormalAttackEffects.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "battle/units/BasicDamagedCreater.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {
using namespace KSkill;

// --- Attacks at once

void CreateInstanceBasicAttackData::Act(Caster caster, const Characters& targets, const Visitors&) {
    const Ref<BaseCharacter> attacker = caster.As<BaseCharacter>();
    if (!attacker) return;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<BaseCharacter> victim = targets[i].As<BaseCharacter>();
        if (!victim) continue;
        const KDamaged damage = BasicDamagedCreater::Attack(attacker, victim);
        const BasicAttack attack = BasicAttackCreater::Create();
        attack->attacker = attacker;
        attack->Launcher = &attacker->Owner();
        // Both values start out equal. With `DamagedValue` = 200 and `PercentDamaged` = 0.5, each
        // is 100.
        attack->dmgDealt = attack->preMitigatedDamage = damage.DamagedValue * PercentDamaged;
        attack->dmgType = damageType;
        attack->isCritDmg = damage.IsCritical;
        attack->ManaReceivePercent = PercentDamaged;
        if (IsApplyHitEffect) {
            attacker->GetEffectOnNormalAttack(attack->EffectsOnNormalAttack);
            // The attack must not trigger this action again.
            std::erase_if(attack->EffectsOnNormalAttack, [this](const auto& effect) {
                // Effects of other classes, such as `StunOnHit`, give null in this cast and stay
                // on the attack. Only an effect whose running copies include this very action is
                // dropped.
                const auto* acts = dynamic_cast<const talvenor::EffectOnNormalAttack::Effect*>(effect.get());
                return acts && acts->ContainsAction(*this);
            });
        }
        victim->Controller().TakeBasicAttackNotIncreateCounter_(*attack);
    }
}

// --- More shots

void ExtraNormalAttack::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.AddOnce(this, target);
}
void ExtraNormalAttack::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}
// Runs when a hooked unit's attack reaches its shooting point. Shots go out in the order in which
// `Finded` lists the units.
void ExtraNormalAttack::DoCreateShoot(const Ref<ICharacter>& unit) {
    const Ref<BaseCharacter> attacker = unit.As<BaseCharacter>();
    if (!attacker || !Finded) return;
    BaseController& controller = attacker->Controller();
    // In modes other than `Target`, `victim` is null: the search then starts at the attacker, and
    // the attacker's current target may get an extra shot too.
    const Ref<ICharacter> victim =
        PositionCalculate == ETypeAddNewAbilityToTarget::Target ? controller.target() : nullptr;
    Finded->Func(attacker, victim ? victim->Position() : attacker->Position(), found_);
    // The victim is already the aim of the attack itself, so the extra shots are kept for others.
    if (victim) std::erase(found_, victim);
    // A negative `Amount` is raised to 0 before the cast, or else it would turn into a huge
    // unsigned number and every unit found would be shot at. Five units found and `Amount` = 2
    // give two shots; a null entry uses up its place.
    const size_t most = std::min(found_.size(), static_cast<size_t>(std::max(0, Amount)));
    for (size_t i = 0; i < most; ++i)
        if (found_[i])
            controller.DoShootExtra(&found_[i]->Owner(), controller.ShootPoint(), percentDamaed, ManaReceive,
                                    0);
}

// --- An answer to melee attacks

void TakeDameByMeleeAttack::Act(Caster caster, const Characters& targets, const Visitors&) {
    // The event names only the attacker and the victim, so the caster is stored for the answer.
    // There is one caster for all hooked units, and a later `Act` replaces it.
    cachingCaster_ = caster;
    for (const Ref<ICharacter>& target : targets) hooked_.AddOnce(this, target);
}
void TakeDameByMeleeAttack::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}
void TakeDameByMeleeAttack::OnTakeMeleeAttack(const Ref<ICharacter>& attacker, const Ref<ICharacter>&) {
    // `PercentApplyAct` is a share while `Chance` is given percent: 0.25 becomes 25.
    if (!SubAct || !Random::Battle().Chance(100 * PercentApplyAct)) return;
    // A caster that isn't a character has no spell power to pass on, so the answer runs with empty
    // visitors.
    const Ref<ICharacter> unit = cachingCaster_.As<ICharacter>();
    SubAct->Act(cachingCaster_, {attacker}, unit ? unit->GetPowerSpellFactor() : Visitors());
}

DESCRIBE(CreateInstanceBasicAttackData, MEMBERS(PercentDamaged, IsApplyHitEffect, damageType));
DESCRIBE(ExtraNormalAttack, MEMBERS(PositionCalculate, Finded, percentDamaed, Amount, ManaReceive));
// The stored caster isn't listed, as `Act` sets it during battle.
DESCRIBE(TakeDameByMeleeAttack, MEMBERS(SubAct, PercentApplyAct));
}  // namespace talvenor
