#include "battle/actions/NormalAttackEffects.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/AIController.h"
#include "battle/values/UnitHook.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {
namespace {

enum class Line { Front, Back, None };

/// Returns whether the unit's place in its team is in the front line or in the back line.
Line LineOf(const Ref<BaseCharacter>& unit) {
    constexpr int kFront = 2, kBack = 6;
    const int slot = static_cast<AIController&>(unit->Controller()).idxFormation;
    return slot < 0 || slot > kBack ? Line::None : slot <= kFront ? Line::Front : Line::Back;
}

}  // namespace

/// The base of signatures that reduce the damage to allies in the back line.
class ProtectsBackLine : public BaseSignature {
public:
    float percentReduceDamage = 0;

protected:
    template <class Do>
    void ForAllies(Line line, Do&& act) const {
        for (const Ref<BaseCharacter>& unit : Heroes(Side::Mine))
            if (unit->IsAlive() && LineOf(unit) == line) act(unit);
    }
    void Protect() {
        ForAllies(Line::Back, [this](const Ref<BaseCharacter>& unit) {
            Give(unit, Stat::DamageReduction, 0, percentReduceDamage, Kind::Buff);
        });
    }
};

/// Protects the back line as long as Neptune lives, if he stands in the front line.
class NeptuneSign0 : public ProtectsBackLine {
public:
    void Initialize(AbilityController&) override {
        if (Owner_->IsDied() || LineOf(Owner_) != Line::Front) return;
        Protect();
        Owner_->OnRealDead.Add<&NeptuneSign0::TakeBackAll>(this);
    }
};

/// Protects the back line until all allies that began in the front line are dead.
class NeptuneSign30 : public ProtectsBackLine {
public:
    void Initialize(AbilityController&) override {
        ForAllies(Line::Front, [this](const Ref<BaseCharacter>& unit) { front_.Add(this, unit); });
        if (!front_.Units().empty()) Protect();
    }

private:
    void OnFrontLineCharacterDead(const Ref<ICharacter>& unit) {
        front_.Remove(this, unit);
        if (front_.Units().empty()) TakeBackAll();
    }
    UnitHook<&CCharacter::OnRealDead, &NeptuneSign30::OnFrontLineCharacterDead> front_;
};

/// Every few blows, Neptune also hits the units around his victim.
class NeptuneSign20 : public BaseSignature {
public:
    int stackCountForAttackEffect = 1;
    Ref<KSkill::GiveEffectOnNormalAttack> signatureEffectOnNormalAttackConfig;

    void Initialize(AbilityController&) override {
        if (!signatureEffectOnNormalAttackConfig) return;
        signatureEffectOnNormalAttackConfig->effect.stack = stackCountForAttackEffect;
        signatureEffectOnNormalAttackConfig->Act(Owner_, {Owner_}, {});
    }
    void Exit(AbilityController& controller) override {
        if (signatureEffectOnNormalAttackConfig) signatureEffectOnNormalAttackConfig->Reset();
        BaseSignature::Exit(controller);
    }
};

DESCRIBE(ProtectsBackLine, MEMBERS(percentReduceDamage));
DESCRIBE(NeptuneSign0, Extends<ProtectsBackLine>());
DESCRIBE(NeptuneSign30, Extends<ProtectsBackLine>());
DESCRIBE(NeptuneSign20, MEMBERS(stackCountForAttackEffect, signatureEffectOnNormalAttackConfig));

}  // namespace talvenor
