#include "battle/actions/NormalAttackHooks.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/BaseProjectile.h"
#include "battle/units/BaseController.h"
#include "battle/units/BasicDamagedCreater.h"
#include "battle/values/ResultDamaged.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Timer.h"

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
        attack->dmgDealt = attack->preMitigatedDamage = damage.DamagedValue * PercentDamaged;
        attack->dmgType = damageType;
        attack->isCritDmg = damage.IsCritical;
        attack->ManaReceivePercent = PercentDamaged;
        if (IsApplyHitEffect) {
            attacker->GetEffectOnNormalAttack(attack->EffectsOnNormalAttack);
            // The attack must not set itself off again.
            std::erase_if(attack->EffectsOnNormalAttack, [this](const auto& effect) {
                const auto* acts = dynamic_cast<const talvenor::EffectOnNormalAttack::Effect*>(effect.get());
                return acts && acts->Runs(*this);
            });
        }
        victim->Controller().TakeBasicAttackNotIncreateCounter_(*attack);
    }
}

// --- Another kind of damage

void ConvertNormalAttackDamageToMagical::Act(Caster caster, const Characters& targets, const Visitors&) {
    casterCaching_ = caster.As<ICharacter>();
    for (const Ref<ICharacter>& target : targets) hooked_.AddOnce(this, target);
}
void ConvertNormalAttackDamageToMagical::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}
void ConvertNormalAttackDamageToMagical::ConvertDamaged(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&,
                                                        BasicAttackData& attack) {
    attack.dmgType = dmgTypeConvertTo;
    attack.dmgDealt *=
        1 + (casterCaching_ ? percentIncreaseDamaged.Accept(casterCaching_->GetPowerSpellFactor())
                            : percentIncreaseDamaged.value_);
}

// --- More shots

void ExtraNormalAttack::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.AddOnce(this, target);
}
void ExtraNormalAttack::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}
void ExtraNormalAttack::DoCreateShoot(const Ref<ICharacter>& unit) {
    const Ref<BaseCharacter> attacker = unit.As<BaseCharacter>();
    if (!attacker || !Finded) return;
    BaseController& controller = attacker->Controller();
    const Ref<ICharacter> victim =
        PositionCalculate == ETypeAddNewAbilityToTarget::Target ? controller.target() : nullptr;
    Finded->Func(attacker, victim ? victim->Position() : attacker->Position(), found_);
    if (victim) std::erase(found_, victim);
    const size_t most = std::min(found_.size(), static_cast<size_t>(std::max(0, Amount)));
    for (size_t i = 0; i < most; ++i)
        if (found_[i])
            controller.DoShootExtra(&found_[i]->Owner(), controller.ShootPoint(), percentDamaed, ManaReceive,
                                    0);
}

// --- A boss strikes everybody

void EmpoweredBasicttack::Act(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        const Ref<BaseCharacter> hero = target.As<BaseCharacter>();
        if (!hero) continue;
        caching_.push_back(target);
        hero->Controller().EmpoweredBasicttack_.Add<&EmpoweredBasicttack::SuccubusBossAttack>(this);
        if (!EffectHitname.empty()) hero->Controller().RangerTypeData_.hitFx = EffectHitname;
    }
}
void EmpoweredBasicttack::LetGo(const Ref<ICharacter>& unit) {
    if (const Ref<BaseCharacter> hero = unit.As<BaseCharacter>())
        hero->Controller().EmpoweredBasicttack_.Remove<&EmpoweredBasicttack::SuccubusBossAttack>(this);
}
void EmpoweredBasicttack::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        if (std::ranges::find(caching_, target) != caching_.end()) LetGo(target);
}
void EmpoweredBasicttack::Reset() {
    for (const Ref<ICharacter>& unit : caching_) LetGo(unit);
    caching_.clear();
}
void EmpoweredBasicttack::SuccubusBossAttack(BaseController& controller, const BasicAttack& attack) {
    const Ref<BaseCharacter> boss = controller.Character();
    const Vector3 place = boss->Position();
    if (EffectAttack && controller.target())
        EffectAttack->SpawnAt(place, controller.target()->Position() - place);
    SfxManager::Play3D_SKillBeHitted(SfxAttack, boss->Id(), place);
    if (Finder) Finder->Func(boss, place, found_);
    for (size_t i = 0; i < found_.size(); ++i)
        if (const Ref<BaseCharacter> victim = found_[i].As<BaseCharacter>())
            victim->Controller().TakeDamgedBasicAttack_(*BasicAttackCreater::Create(*attack));
    SfxManager::Play3D_SKillBeHitted(SfxHit, boss->Id(), place);
}

// --- An answer to melee attacks

void TakeDameByMeleeAttack::Act(Caster caster, const Characters& targets, const Visitors&) {
    cachingCaster_ = caster;
    for (const Ref<ICharacter>& target : targets) hooked_.AddOnce(this, target);
}
void TakeDameByMeleeAttack::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) hooked_.Remove(this, target);
}
void TakeDameByMeleeAttack::OnTakeMeleeAttack(const Ref<ICharacter>& attacker, const Ref<ICharacter>&) {
    if (!SubAct || Random::Battle().Float() > PercentApplyAct) return;
    const Ref<ICharacter> unit = cachingCaster_.As<ICharacter>();
    SubAct->Act(cachingCaster_, {attacker}, unit ? unit->GetPowerSpellFactor() : Visitors());
}

// --- Dagger's end

void DaggerEnd::Act(Caster caster, const Characters&, const Visitors&) {
    casterCaching = caster.As<BaseCharacter>();
    if (!casterCaching) return;
    casterCaching->WhenAttackHit.Add<&DaggerEnd::Hit>(this);
    if (const Ref<SkillController> skills = casterCaching->SkillController_())
        skills->OnAnotherAbility.Add<&DaggerEnd::HitAll>(this);
}
void DaggerEnd::Reset() {
    BeHitted.clear();
    if (!casterCaching) return;
    casterCaching->WhenAttackHit.Remove<&DaggerEnd::Hit>(this);
    if (const Ref<SkillController> skills = casterCaching->SkillController_())
        skills->OnAnotherAbility.Remove<&DaggerEnd::HitAll>(this);
    casterCaching = nullptr;
}
void DaggerEnd::HitAll(const Ref<IAbilityExecuter>& caster, const Characters& targets) {
    for (size_t i = 0; i < targets.size(); ++i) Hit(caster.As<ICharacter>(), targets[i]);
}
void DaggerEnd::Hit(const Ref<ICharacter>&, const Ref<ICharacter>& target) {
    if (const Ref<BaseCharacter> hero = target.As<BaseCharacter>(); hero && ++BeHitted[target] == Stack)
        hero->OnTakeNormalAttackData.Add<&DaggerEnd::TalonHitNormalAttack>(this);
}
void DaggerEnd::TalonHitNormalAttack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                                     BasicAttackData& attack) {
    if (BeHitted.Get(Ref<ICharacter>(victim)) != Stack || !attacker) return;
    attack.dmgDealt *= 1 + PercentDamageDeal.Accept(attacker->GetPowerSpellFactor());
    const std::shared_ptr<BurnDamaged> bleed = Bleed.DeepCopy();
    bleed->owner = attacker;
    bleed->victim = victim;
    BurnedDamagedManager::Apply(bleed);
    BeHitted.Remove(Ref<ICharacter>(victim));
    victim->OnTakeNormalAttackData.Remove<&DaggerEnd::TalonHitNormalAttack>(this);
    attacker->DamageDealOnViaNormalAttack.Add<&DaggerEnd::Healing>(this);
}
void DaggerEnd::Healing(const Ref<BaseCharacter>& attacker, const ResultDamaged& dealt) {
    HealingSystem::Heal(attacker, {attacker}, PercentHpLeech * dealt.Damaged, {}, 0);
    attacker->DamageDealOnViaNormalAttack.Remove<&DaggerEnd::Healing>(this);
}

// --- The queen of snakes

void NagaQueenAttackAction::Act(Caster caster, const Characters&, const Visitors&) {
    Reset();
    _Owner = caster.As<BaseCharacter>();
    if (!_Owner) return;
    isActive_ = true;
    if (HaveAllLanded()) {
        GiveBack(projectileAction_);
        projectileAction_ = CopyForBattle(Ref<DarkJavelinProjectile>(&projectileActionConfig));
    }
    currentInterval_ = 0;
    BaseController& controller = _Owner->Controller();
    oldProjectileName_ = std::exchange(controller.RangerTypeData_.projectileName, "MedusaProjectile");
    controller.ModifyProjectile.Add<&NagaQueenAttackAction::ModifyProjectile>(this);
    _Owner->OnNormalAttackWhenDo.Add<&NagaQueenAttackAction::OnNormalAttackWhenDo>(this);
    Timer::Leave<&NagaQueenAttackAction::UpdateProjectile>(this);
    Timer::Follow<&NagaQueenAttackAction::UpdateProjectile>(this);
}
/// Her plain shots are back. Javelins on their way, and those that wait for their moment, still fly.
void NagaQueenAttackAction::Reset() {
    if (!std::exchange(isActive_, false) || !_Owner) return;
    _Owner->OnNormalAttackWhenDo.Remove<&NagaQueenAttackAction::OnNormalAttackWhenDo>(this);
    BaseController& controller = _Owner->Controller();
    controller.ModifyProjectile.Remove<&NagaQueenAttackAction::ModifyProjectile>(this);
    controller.RangerTypeData_.projectileName = oldProjectileName_;
}
/// The attack's own projectile vanishes at once.
void NagaQueenAttackAction::ModifyProjectile(BaseProjectile& projectile) { projectile.timeDestroy = 0; }

void NagaQueenAttackAction::OnNormalAttackWhenDo(const Ref<BaseCharacter>& attacker,
                                                 const Ref<BaseCharacter>& victim, BasicAttackData&) {
    ++waiting_;
    const Routine shot = DelayToFireProjectile(this, attacker, victim, attackDelay);
    AbilityManager::Instance().Run(shot);
}
Routine NagaQueenAttackAction::DelayToFireProjectile(Ref<NagaQueenAttackAction> self,
                                                     Ref<BaseCharacter> attacker, Ref<BaseCharacter> victim,
                                                     float delay) {
    const Routine wait = AbilityManager::WaitFor(delay);
    co_await wait;
    if (!self) co_return;
    --self->waiting_;
    if (!self->projectileAction_ || !attacker || !victim || victim->IsDied()) co_return;
    self->projectileAction_->SetOffsetFromStart(self->offsetFromStart);
    const Characters only{victim};
    self->projectileAction_->Act(attacker, only, {});
}
void NagaQueenAttackAction::UpdateProjectile(float deltaTime) {
    currentInterval_ += deltaTime;
    if (currentInterval_ <= updateInterval) return;
    const float passed = std::exchange(currentInterval_, 0.0f);
    if (projectileAction_) projectileAction_->DoUpdate(_Owner, {}, passed, {});
    if (!isActive_ && HaveAllLanded()) Timer::Leave<&NagaQueenAttackAction::UpdateProjectile>(this);
}
bool NagaQueenAttackAction::HaveAllLanded() const {
    return waiting_ == 0 &&
           (!projectileAction_ || projectileAction_->Kind().IsCompletedWhenAllProjectileHit());
}

DESCRIBE(CreateInstanceBasicAttackData, Member<&Self::PercentDamaged>(), Member<&Self::IsApplyHitEffect>(),
         Member<&Self::damageType>());
DESCRIBE(ConvertNormalAttackDamageToMagical, Member<&Self::dmgTypeConvertTo>(),
         Member<&Self::percentIncreaseDamaged>());
DESCRIBE(ExtraNormalAttack, Member<&Self::PositionCalculate>(), Member<&Self::Finded>(),
         Member<&Self::percentDamaed>(), Member<&Self::Amount>(), Member<&Self::ManaReceive>());
DESCRIBE(EmpoweredBasicttack, Member<&Self::Finder>(), Member<&Self::EffectAttack>(),
         Member<&Self::EffectHitname>(), Member<&Self::SfxAttack>(), Member<&Self::SfxHit>());
DESCRIBE(TakeDameByMeleeAttack, Member<&Self::SubAct>(), Member<&Self::PercentApplyAct>());
DESCRIBE(DaggerEnd, Member<&Self::Stack>(), Member<&Self::Bleed>(), Member<&Self::PercentDamageDeal>(),
         Member<&Self::PercentHpLeech>());
DESCRIBE(NagaQueenAttackAction, Member<&Self::projectileActionConfig>(), Member<&Self::updateInterval>(),
         Member<&Self::attackDelay>(), Member<&Self::offsetFromStart>());

}  // namespace talvenor
