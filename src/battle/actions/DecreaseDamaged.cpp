/*
 * Lowers damage through handlers attached to the units' damage events. Act stores the visitors and
 * calls the virtual Setup for its targets, while Remove and Reset call UnSet, so a subclass can
 * listen to another event and keep the rest. The handlers run later, when a hit arrives, and work
 * out the cut from the stored visitors. DecreaseDamageExclusive turns this round: it listens on
 * the caster, and cachingBuff holds the attackers that are exempt.
 */
#include "battle/actions/DecreaseDamaged.h"

#include <algorithm>

#include "battle/board/KMathf.h"
#include "battle/hud/HUDTextManager.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/BossCharacter.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "foundation/EnumExtension.h"
#include "model/battle/SpecialUnits.h"

namespace talvenor::KSkill {

void DecreaseDamaged::Act(Caster, const Characters& targets, const Visitors& extra) {
    // The handlers get no visitors of their own, so the values of a later hit are worked out with
    // these.
    cachingSpellPower = extra;
    for (const Ref<ICharacter>& target : targets) {
        const Ref<BaseCharacter> hero = target.As<BaseCharacter>();
        if (!hero) continue;
        Setup(hero);
        cachingBuff.push_back(hero);
    }
}
void DecreaseDamaged::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        const Ref<BaseCharacter> hero = target.As<BaseCharacter>();
        if (!hero) continue;
        UnSet(hero);
        if (auto at = std::ranges::find(cachingBuff, target); at != cachingBuff.end()) cachingBuff.erase(at);
    }
}
void DecreaseDamaged::Reset() {
    // Without the flag, the handlers and the list outlive the skill, and a later Remove can still
    // detach single targets.
    if (!IsResetWhenEndSkill) return;
    for (const Ref<ICharacter>& unit : cachingBuff)
        if (const Ref<BaseCharacter> hero = unit.As<BaseCharacter>()) UnSet(hero);
    cachingBuff.clear();
}

// Setup and UnSet must name the same event and the same method, or the handler stays attached. A
// subclass that overrides one has to override the other.
void DecreaseDamaged::Setup(Hero unit) {
    unit->OnRecalculateDamaged.Add<&DecreaseDamaged::RecalculateDamageCharacterReceive>(this);
}
void DecreaseDamaged::UnSet(Hero unit) {
    unit->OnRecalculateDamaged.Remove<&DecreaseDamaged::RecalculateDamageCharacterReceive>(this);
}
// Gives the cut as a positive number, rounded up: with a flat 5 and 10 percent, a hit of 33 gives
// 5 + 3.3 = 8.3, so 9.
int DecreaseDamaged::PrevCalculateDamaged(float amount) const {
    return CeilToInt(FlatDecrease.Accept(cachingSpellPower) +
                     PercentDecrease.Accept(cachingSpellPower) * amount / 100);
}
int DecreaseDamaged::RecalculateDamageCharacterReceive(float amount, DamageType, bool, Hero, Hero) {
    return -PrevCalculateDamaged(amount);
}

// --- Except for some attackers

void DecreaseDamageExclusive::Act(Caster by, const Characters& targets, const Visitors& extra) {
    cachingSpellPower = extra;
    hooked_.AddOnce(this, by);
    cachingBuff.insert(cachingBuff.end(), targets.begin(), targets.end());
}
int DecreaseDamageExclusive::ReduceOthers(float amount, DamageType, bool, Hero attacker, Hero) {
    // A hit without an attacker counts as one from an unlisted unit, so it is lowered.
    const bool isListed = attacker && std::ranges::find(cachingBuff, attacker) != cachingBuff.end();
    return isListed ? 0 : -PrevCalculateDamaged(amount);
}
// Ends the exemption of these units, so their hits are lowered from now on. The hook on the caster
// stays until Reset.
void DecreaseDamageExclusive::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) std::erase(cachingBuff, target);
}
void DecreaseDamageExclusive::Reset() {
    hooked_.Clear(this);
    cachingBuff.clear();
}

// --- Taken over by the caster

void AbsorbDamageTeamate::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    // Must be known before a handler runs. If the caster is no BaseCharacter, this is null and the
    // handlers leave the damage as it is.
    caster_ = caster.As<BaseCharacter>();
    DecreaseDamaged::Act(caster, targets, extra);
}
void AbsorbDamageTeamate::Setup(Hero unit) {
    unit->OnRecalculateDamaged.Add<&AbsorbDamageTeamate::TakeDamageForTeammate>(this);
}
void AbsorbDamageTeamate::UnSet(Hero unit) {
    unit->OnRecalculateDamaged.Remove<&AbsorbDamageTeamate::TakeDamageForTeammate>(this);
}
int AbsorbDamageTeamate::TakeDamageForTeammate(float amount, DamageType kind, bool, Hero, Hero) {
    if (!caster_ || caster_->IsDied()) return 0;
    const int taken = PrevCalculateDamaged(amount);
    // The type decides whether the caster pays, not whether the teammate is helped. With a cut of
    // 9 and a matching type, the caster takes 9 and the teammate's damage drops by 9; with another
    // type, the teammate's damage still drops by 9.
    if (EnumExtension::IsSet(type, kind)) {
        HUDTextManager::SpawnHUDText(HUDTextType::ABSORB, std::to_string(-taken), caster_->Position());
        caster_->GetAbsorbDamaged(static_cast<float>(taken));
    }
    return -taken;
}

// --- By the direction of an attack

void DecreaseDamagedBasedOnAngle::Setup(Hero unit) {
    unit->OnTakeNormalAttackData.Add<&DecreaseDamagedBasedOnAngle::Recalculate>(this);
}
void DecreaseDamagedBasedOnAngle::UnSet(Hero unit) {
    unit->OnTakeNormalAttackData.Remove<&DecreaseDamagedBasedOnAngle::Recalculate>(this);
}
void DecreaseDamagedBasedOnAngle::Recalculate(Hero attacker, Hero defender, BasicAttackData& attack) {
    if (!attacker || !EnumExtension::IsSet(type, attack.dmgType)) return;
    const float angle =
        KMathf::Angle(defender->GetTransform().Forward(), attacker->Position() - defender->Position());
    // With Angle 90 and AngleSide 100, an attacker 30 degrees off the front meets PercentDecrease,
    // one at 70 meets SideDecrease, and one at 120 deals full damage. If AngleSide is not above
    // half of Angle, there is no side zone.
    if (angle >= Angle * 0.5f && angle >= AngleSide) return;
    const FlatValue& percent = angle < Angle * 0.5f ? PercentDecrease : SideDecrease;
    attack.dmgDealt -= attack.dmgDealt * percent.Accept(cachingSpellPower) / 100;
    // One shield effect at a time serves the whole action, so quick hits don't stack effects, even
    // on different targets.
    if (EffectInGame && !EffectInGame->isCompleted) return;
    if (Ref<SceneObject> effect = SpawnOn(ShieldInConfig, defender, false, defender->skinId))
        EffectInGame = effect->Get<EffectBehaviour>();
}

// --- Before all other changes

void AbsorbDamaged::Setup(Hero unit) { unit->OnCharacterReceiveDamage.Add<&AbsorbDamaged::Absorb>(this); }
void AbsorbDamaged::UnSet(Hero unit) { unit->OnCharacterReceiveDamage.Remove<&AbsorbDamaged::Absorb>(this); }
// Returns the cut as a positive number, unlike the OnRecalculateDamaged handlers, which return a
// negative change.
int AbsorbDamaged::Absorb(float amount, DamageType, bool, Hero, Hero) { return PrevCalculateDamaged(amount); }

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
DESCRIBE(DecreaseDamaged, MEMBERS(IsResetWhenEndSkill, FlatDecrease, PercentDecrease, type));
DESCRIBE(DecreaseDamageExclusive, Extends<DecreaseDamaged>());
DESCRIBE(AbsorbDamageTeamate, Extends<DecreaseDamaged>());
DESCRIBE(DecreaseDamagedBasedOnAngle, Extends<DecreaseDamaged>(),
         MEMBERS(Angle, AngleSide, SideDecrease, ShieldInConfig));
DESCRIBE(AbsorbDamaged, Extends<DecreaseDamaged>());
}  // namespace talvenor
