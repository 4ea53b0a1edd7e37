#include <memory>

#include "battle/actions/ForcedTargets.h"
#include "battle/actions/NormalAttackEffects.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseAIBehavior.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Every blow makes Lorki's next one stronger, up to MaxStack. From then on he has life leech, and gains fury
/// and more strength every second.
class BrawlerDomination : public BaseSignature {
public:
    float PercentStack = 0;
    uint8_t MaxStack = 0;
    std::shared_ptr<VFXOnRig> _VFXLeft, _VFXRight;
    int ManaPerTick = 0;
    float PercentLifeLeech = 0;
    float TimeAutoIncrease = 0;  // seconds that add a stack without a blow; 0: never
    float PercentAutoIncrease = 0;

    void Initialize(AbilityController&) override {
        attack_ = Give(Owner_, Stat::AttackDamage, 0, 0, Kind::BuffConst);
        Owner_->OnNormalAttackWhenHit.Add<&BrawlerDomination::IncreaseStack>(this);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        const bool isAtPeak = MaxStack > 0 && stack_ == MaxStack;
        const float due = isAtPeak ? 1 : TimeAutoIncrease;
        if (due <= 0) return;
        time_ += deltaTime;
        if (time_ < due) return;
        time_ = 0;
        if (!isAtPeak) return IncreaseStack();
        ManaReceiveSystem::Result(Owner_, ManaPerTick);
        attack_->percent += PercentAutoIncrease;
    }
    void TurnOffVFX() override { TurnOff(_VFXLeft, _VFXRight); }

private:
    void IncreaseStack() {
        if (stack_ >= MaxStack) return;
        attack_->percent = PercentStack * static_cast<float>(++stack_);
        if (stack_ < MaxStack) return;
        time_ = 0;
        for (const auto& effect : {_VFXLeft, _VFXRight}) SpawnOn(effect, Owner_);
        if (PercentLifeLeech > 0) Give(Owner_, Stat::LifeLeech, 0, PercentLifeLeech, Kind::BuffConst);
    }

    SoftToken attack_;
    uint8_t stack_ = 0;
    float time_ = 0;
};

/// Lets Lorki attack from farther away and choose a new target after each blow. His blows lower the defence
/// of their victims.
class LorkiSign20 : public BaseSignature {
public:
    int ATR = 0;  // cells added to his attack range
    KSkill::FindTargetType type{};
    int MaxStack = 0;
    float PercentDecreaseDefense = 0, Lingering = 0;  // per blow, and for how many seconds

    void Initialize(AbilityController&) override {
        Owner_->SetAttackRange(Owner_->AttackRange() + static_cast<float>(ATR));
        Choose(type);
        Owner_->OnEndAttack.Add<&LorkiSign20::ReCheck>(this);
        if (PercentDecreaseDefense <= 0) return;
        effect_ = std::make_shared<DecreaseDefenseOnHit>();
        effect_->Init();
        effect_->_Owner = Owner_;
        effect_->Duration = Lingering;
        effect_->Percent = PercentDecreaseDefense;
        effect_->MaxStack = MaxStack;
        Owner_->AddEffectOnNormalAttack(effect_);
    }
    void Exit(AbilityController& controller) override {
        if (Owner_) {
            Owner_->SetAttackRange(Owner_->AttackRange() - static_cast<float>(ATR));
            Choose(KSkill::FindTargetType::Default);
            if (effect_) Owner_->RemoveEffect(effect_);
        }
        BaseSignature::Exit(controller);
    }

private:
    void Choose(KSkill::FindTargetType rule) {
        if (const auto mind = Owner_->Owner().Get<BaseAIBehavior>())
            mind->SwitchFindTargetBehaviour(static_cast<int>(rule));
    }
    void ReCheck() {
        if (const auto mind = Owner_->Owner().Get<BaseAIBehavior>()) mind->Recheck = true;
    }

    std::shared_ptr<DecreaseDefenseOnHit> effect_;
};

DESCRIBE(BrawlerDomination,
         MEMBERS(PercentStack, MaxStack, _VFXLeft, _VFXRight, ManaPerTick, PercentLifeLeech, TimeAutoIncrease,
                 PercentAutoIncrease));

DESCRIBE(LorkiSign20, MEMBERS(ATR, type, MaxStack, PercentDecreaseDefense, Lingering));

}  // namespace talvenor
