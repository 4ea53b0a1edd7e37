#include "battle/actions/AttributeActions.h"

#include "battle/presentation/EffectBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/UnitValues.h"
#include "engine/core/Pooled.h"
#include "engine/math/Random.h"
#include "engine/scene/SceneObject.h"

namespace talvenor::KSkill {
namespace {

/// The template's values as the chosen kind of token.
SoftToken Init(const SoftCCValueTimer& original, TypeModify type) {
    using Kind = SoftCCValueTimer::Kind;
    const Kind kind = type == TypeModify::BUFF          ? Kind::Buff
                      : type == TypeModify::DEBUFF      ? Kind::Debuff
                      : type == TypeModify::BUFFCONST   ? Kind::BuffConst
                      : type == TypeModify::DEBUFFCONST ? Kind::DebuffConst
                                                        : Kind::Plain;
    return MakePooled<SoftCCValueTimer>(original, kind);
}

void StopEffect(const Ref<SceneObject>& effect) {
    if (!effect) return;
    if (EffectBehaviour* life = effect->Get<EffectBehaviour>()) life->StopEffect();
}

}  // namespace

// --- Plain numbers

void ChangedNumbers::Change(const Ref<ICharacter>& unit, const AttributeToChange& change,
                            const Visitors& extra) {
    const UnitNumber* number = UnitNumber::Find(change.PropertiesName);
    if (!number) return;
    const float value = number->get(*unit);
    const float by = value * change.percent / 100 + FlatValue(change.NewValue).Accept(extra);
    changes_[unit] = by;
    number->set(*unit, value + by);
}

void ChangedNumbers::TakeBack(const Ref<ICharacter>& unit, const std::vector<AttributeToChange>& changes) {
    const Ref<ICharacter> changed = unit;
    const float* by = changes_.Find(changed);
    if (!by) return;
    if (changed && !changes.empty())
        if (const UnitNumber* number = UnitNumber::Find(changes.back().PropertiesName))
            number->set(*changed, number->get(*changed) - *by);
    changes_.Remove(changed);
}

void ChangedNumbers::TakeBackAll(const std::vector<AttributeToChange>& changes) {
    while (!changes_.empty()) TakeBack(changes_.At(0).first, changes);
}

// --- ModifierAttribute

bool ModifierAttribute::IsLucky() const { return Random::Battle().Float() <= PercentCanModify / 100; }

Ref<SceneObject> ModifierAttribute::ShowOn(const Ref<ICharacter>& target) {
    return effectInTarget ? effectInTarget->SpawnOn(target->GetTransform()) : nullptr;
}

void ModifierAttribute::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    controller = caster;
    const bool isDebuff = TypeBuff == TypeModify::DEBUFF || TypeBuff == TypeModify::DEBUFFCONST;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!IsLucky() || !target) continue;
        if (isDebuff && (Random::Battle().Float(0, 100) < target->ResistDebuff() ||
                         Random::Battle().Float(0, 100) < target->ResistNegativeSoft()))
            continue;
        const Ref<SceneObject> effect = ShowOn(target);
        for (const AttributeSoftToChange& change : SoftProperties) {
            const SoftStat* stat = SoftStat::Find(change.PropertiesName);
            if (!stat) continue;
            const SoftToken token = Init(change.valueModify, TypeBuff);
            if (effect) token->DoRemove.Add([effect] { StopEffect(effect); });
            (target.Get()->*stat->add)(token, caster.As<Object>());
            caching_[target].push_back({stat, token});
        }
        for (const AttributeToChange& change : PropertiesChanged)
            AllCharacterModified.Change(target, change, extra);
    }
}

void ModifierAttribute::TakeBack(const Ref<ICharacter>& target) {
    const Ref<ICharacter> unit = target;
    const std::vector<Placed> tokens = caching_.Get(unit);
    caching_.Remove(unit);
    if (unit)
        for (const Placed& placed : tokens)
            (unit.Get()->*placed.stat->remove)(placed.token, controller.As<Object>());
}

void ModifierAttribute::Remove(Caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) {
        AllCharacterModified.TakeBack(targets[i], PropertiesChanged);
        TakeBack(targets[i]);
    }
}

void ModifierAttribute::Reset() {
    if (IsResetWhenEndSkill) {
        AllCharacterModified.TakeBackAll(PropertiesChanged);
        while (!caching_.empty()) TakeBack(caching_.At(0).first);
    }
    controller = nullptr;
}

// --- StealAttribute

void StealAttribute::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    controller = caster;
    stolen_.clear();
    const Ref<ICharacter> thief = caster.As<ICharacter>();
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<ICharacter> target = targets[i];
        if (!target || !IsLucky()) continue;
        target->OnRealDead.Add<&StealAttribute::WhenTargetDead>(this);
        ShowOn(target);
        for (const AttributeSoftToChange& change : SoftProperties) {
            const SoftStat* stat = SoftStat::Find(change.PropertiesName);
            if (!stat) continue;
            const SoftToken lost = MakePooled<SoftCCValueTimer>(change.valueModify, change.valueModify.kind);
            const float by = (target.Get()->*stat->add)(lost, caster.As<Object>());
            caching_[target].push_back({stat, lost});
            if (!thief) continue;
            const SoftToken gained = MakePooled<SoftCCValueTimer>(TimeSteal, 0.0f, -by);
            (thief.Get()->*stat->add)(gained, target);
            stolen_[target].push_back({stat, gained});
        }
        for (const AttributeToChange& change : PropertiesChanged)
            AllCharacterModified.Change(target, change, extra);
    }
}

void StealAttribute::Remove(Caster caster, const Characters& targets, const Visitors& extra) {
    ModifierAttribute::Remove(caster, targets, extra);
    for (const Ref<ICharacter>& target : targets)
        if (target) target->OnRealDead.Remove<&StealAttribute::WhenTargetDead>(this);
}

void StealAttribute::Reset() {
    if (IsResetWhenEndSkill) {
        if (const Ref<ICharacter> thief = controller.As<ICharacter>())
            for (const auto& [from, tokens] : stolen_)
                if (from)
                    for (const Placed& placed : tokens)
                        (thief.Get()->*placed.stat->remove)(placed.token, from);
        stolen_.clear();
        if (KeepStatsWhenTargetDead)
            for (const auto& [unit, _] : caching_)
                if (unit) unit->OnRealDead.Remove<&StealAttribute::WhenTargetDead>(this);
    }
    ModifierAttribute::Reset();
}

// --- ModifierAttributeOT

void ModifierAttributeOT::Act(Caster, const Characters& targets, const Visitors& extra) {
    IsCompleted = false;
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        if (effectInTarget) effectInTarget->SpawnOn(target->GetTransform());
        for (const AttributeToChange& change : PropertiesChanged)
            AllCharacterModified.Change(target, change, extra);
    }
}
void ModifierAttributeOT::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    if (IsCompleted) return;
    currentOverTime += deltaTime;
    if (TimeExists > currentOverTime) return;
    Completed();
    Reset();
}
void ModifierAttributeOT::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) AllCharacterModified.TakeBack(target, PropertiesChanged);
}
void ModifierAttributeOT::Reset() {
    currentOverTime = 0;
    AllCharacterModified.TakeBackAll(PropertiesChanged);
}

// --- ModifyAttackRange

void ModifyAttackRange::Act(Caster, const Characters& targets, const Visitors& extra) {
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        if (_Vfx) _Vfx->SpawnOn(target->GetTransform());
        const float by = range.Accept(extra);
        target->SetAttackRange(target->AttackRange() + by);
        caching_[target] = by;
    }
}
void ModifyAttackRange::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        const float* by = caching_.Find(target);
        if (!by || !target) continue;
        if (_Vfx) _Vfx->RemoveFrom(target->GetTransform());
        target->SetAttackRange(target->AttackRange() - *by);
        caching_.Remove(target);
    }
}
void ModifyAttackRange::Reset() {
    if (_Vfx) _Vfx->RemoveAll();
    if (IsResetWhenCompleted)
        for (const auto& [unit, by] : caching_)
            if (unit) unit->SetAttackRange(unit->AttackRange() - by);
    caching_.clear();
}

// --- SpellPower

void SpellPower::Act(Caster caster, const Characters& targets, const Visitors&) {
    if (!upgradePowerSpell) return;
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        auto power = std::make_shared<UpgradePowerSpell>(*upgradePowerSpell);
        power->canCritical.PercentCrit = target->CriticalRate();
        const Ref<Object> owner = caster ? caster.As<Object>() : Ref<Object>(target);
        target->AddUpgradePowerSpell(owner, power);
        std::erase_if(lent_, [&](const Lent& lent) { return lent.unit == target; });
        lent_.push_back({owner, target, std::move(power)});
    }
}
void SpellPower::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets)
        std::erase_if(lent_, [&](const Lent& lent) {
            if (lent.unit != target) return false;
            if (target) target->RemoveUPgradePowerSpell(lent.owner, lent.power);
            return true;
        });
}
void SpellPower::Reset() {
    if (!IsRemoveWhenEndSkill) return;
    for (const Lent& lent : lent_)
        if (lent.unit) lent.unit->RemoveUPgradePowerSpell(lent.owner, lent.power);
    lent_.clear();
}

}  // namespace talvenor::KSkill

namespace talvenor {
DESCRIBE(AttributeToChange, Member<&Self::PropertiesName>(), Member<&Self::NewValue>(),
         Member<&Self::percent>());
DESCRIBE(AttributeSoftToChange, Member<&Self::PropertiesName>(), Member<&Self::valueModify>());

using namespace KSkill;
DESCRIBE(ModifierAttribute, Member<&Self::effectInTarget>(), Member<&Self::PropertiesChanged>(),
         Member<&Self::SoftProperties>(), Member<&Self::PercentCanModify>(), Member<&Self::TypeBuff>(),
         Member<&Self::IsResetWhenEndSkill>());
DESCRIBE(StealAttribute, Extends<ModifierAttribute>(), Member<&Self::KeepStatsWhenTargetDead>(),
         Member<&Self::TimeSteal>());
DESCRIBE(ModifierAttributeOT, Member<&Self::effectInTarget>(), Member<&Self::PropertiesChanged>(),
         Member<&Self::TimeExists>());
DESCRIBE(ModifyAttackRange, Member<&Self::range>(), Member<&Self::IsResetWhenCompleted>(),
         Member<&Self::_Vfx>());
DESCRIBE(SpellPower, Member<&Self::IsRemoveWhenEndSkill>(), Member<&Self::upgradePowerSpell>());
}  // namespace talvenor
