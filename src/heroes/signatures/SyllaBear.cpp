#include "heroes/abilities/SyllaBear.h"

#include <algorithm>
#include <memory>

#include "battle/presentation/ProfileDummyHero.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/DamageListeners.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ManaReceiveSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/values/UnitHook.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// SyllaBear starts with fury. While he is a bear, he shares his strength with the ally that has the least
/// HP. If this ally dies, he shares it with another one.
class SyllabearSign10 : public BaseSignature, public IHurt {
public:
    Ref<TargetBehaviour> Term_;
    int ManaReceiveWhenInit = 0;
    float PercentIncreaseAttackSpeed = 0;
    // These are shares. Each hit of SyllaBear heals the ally by a share of the damage. The ally also gains a
    // share of his defence and of his maximum HP, and is healed at once by a share of the gained HP.
    float PercentConvertHealing = 0;
    float PercentDefenseIncrease = 0, PercentMaxHPIncrease = 0, PercentFactorHealingBasedOnMaxHp = 0;
    std::shared_ptr<VFXSettings> Line_;

    void Initialize(AbilityController&) override { ManaReceiveSystem::Result(Owner_, ManaReceiveWhenInit); }
    void DoUpdate(AbilityController&, float) override {
        if (friend_ && line_ && Owner_)
            VFXSettings::Stretch(line_, ProfileDummyHero::Torso(Owner_), ProfileDummyHero::Torso(friend_));
    }
    void Exit(AbilityController& controller) override {
        EndLink();
        BaseSignature::Exit(controller);
    }
    void TurnOffVFX() override { TurnOff(Line_); }
    void Hurt_(const Ref<ICharacter>&, const Ref<ICharacter>&, DamagedHasVistior& damage) override {
        if (friend_) HealingSystem::Heal(Owner_, {friend_}, damage * PercentConvertHealing, {}, 0);
    }

protected:
    void AfterAbility(AbilityController& use, BaseAbility& ability) override {
        if (friend_ || !dynamic_cast<SyllaBearUltimate*>(&ability)) return;
        Follow<&SyllabearSign10::EndLink>(use.OnCompleted, this);
        deaths_.AddOnce(this, Owner_);
        NotifyDamage().AddAttackNotify(Owner_, this);
        Link();
    }

private:
    void Link() {
        const Characters found = Find(Term_);
        const auto weakest = std::ranges::min_element(
            found, {}, [](const Ref<ICharacter>& unit) { return unit->CurrentHp(); });
        if (weakest == found.end()) return;
        friend_ = weakest->As<BaseCharacter>();
        deaths_.AddOnce(this, friend_);
        Give(friend_, Stat::AttackSpeed, PercentIncreaseAttackSpeed, 0, Kind::Buff);
        if (PercentDefenseIncrease > 0)
            Give(friend_, Stat::Defense, 0, Owner_->Defense() * PercentDefenseIncrease, Kind::Buff);
        if (PercentMaxHPIncrease > 0) {
            health_ = TruncToInt(PercentMaxHPIncrease * static_cast<float>(Owner_->MaxHP()));
            CharacterAttribute& attributes = *friend_->AttributeRef;
            attributes.baseAttr.maxHP += health_;
            const int gain = RoundHalfEven(PercentFactorHealingBasedOnMaxHp * static_cast<float>(health_));
            attributes.currentHP = std::min(SaturatedSum(attributes.currentHP, gain), friend_->MaxHP());
        }
        line_ = SpawnAt(Line_, Owner_->Position());
    }
    void Unlink() {
        const Ref<BaseCharacter> former = std::exchange(friend_, nullptr);
        const int health = std::exchange(health_, 0);
        TurnOffVFX();
        if (!former) return;
        TakeBack(former);
        deaths_.Remove(this, former);
        CharacterAttribute& attributes = *former->AttributeRef;
        attributes.baseAttr.maxHP -= health;
        attributes.currentHP = std::min(attributes.currentHP, former->MaxHP());
    }
    void EndLink() {
        Unlink();
        deaths_.Clear(this);
        if (Owner_) NotifyDamage().RemoveAttacker(Owner_, this);
    }
    void OnDead(const Ref<ICharacter>& unit) {
        if (unit == Owner_) return EndLink();
        Unlink();
        Link();
    }

    Ref<BaseCharacter> friend_;
    Ref<SceneObject> line_;  // the line drawn between him and the ally
    int health_ = 0;         // maximum HP that he has given to the ally
    UnitHook<&CCharacter::OnRealDead, &SyllabearSign10::OnDead> deaths_;
};

DESCRIBE(SyllabearSign10, Member<&Self::Term_>("_Term"),
         MEMBERS(ManaReceiveWhenInit, PercentIncreaseAttackSpeed, PercentConvertHealing,
                 PercentDefenseIncrease, PercentMaxHPIncrease, PercentFactorHealingBasedOnMaxHp),
         Member<&Self::Line_>("_Line"));

}  // namespace talvenor
