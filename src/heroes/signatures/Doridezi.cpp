#include "heroes/abilities/Doridezi.h"

#include <algorithm>
#include <memory>

#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/services/FrostManager.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "engine/math/Random.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// After Doridezi's frost has frozen an enemy, his next blow or blizzard also deals damage based on its
/// victims' maximum HP. But he attacks more slowly. His frost may also hit units that attack him, and at the
/// highest level he begins the battle with a blizzard.
class DorideziSign0 : public BaseSignature {
public:
    float percentTargetMaxHealthAsBonusDame = 0;
    float percentAttackDamageCap = 0;  // the most that this damage can be, in percent of his attack
    std::shared_ptr<CharacterCustomEffectSettings> enhanceEffectSettings;
    float percentApplyFrostToEnemyAttack = 0;  // the chance, in percent
    bool isSign30 = false;
    float manaForFirstUlt = 0;

    void Initialize(AbilityController&) override {
        constexpr float kSlower = -30;
        Give(Owner_, Stat::AttackSpeed, kSlower, 0, Kind::Debuff);
        FrostManager::OnTargetAfterSubAction().Add<&DorideziSign0::OnTargetAfterSubAction>(this);
        Owner_->OnTakeNormalAttackData.Add<&DorideziSign0::OnTakeNormalAttack>(this);
        Owner_->OnNormalAttackWhenDo.Add<&DorideziSign0::OnNormalAttackWhenDo>(this);
        Owner_->OnNormalAttackWhenHit.Add<&DorideziSign0::OnNormalAttackWhenHit>(this);
        if (!isSign30) return;
        Owner_->OnFuryChange.Add<&DorideziSign0::UseFirstUltimate>(this);
        UseFirstUltimate();
    }
    void TurnOffVFX() override {
        if (enhanceEffectSettings) enhanceEffectSettings->ForceStopAll();
    }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* blizzard = dynamic_cast<DorideziUltimateAbility*>(&ability);
        if (!blizzard) return;
        isFirstCall_ = true;
        Follow<&DorideziSign0::OnUltDealDameToTargets>(blizzard->OnDealDameToTargets, this);
    }
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        if (auto* cold = dynamic_cast<DorideziAbility1*>(&ability))
            frost_ = CopyForBattle(cold->frostActionConfig);
    }

private:
    void UseFirstUltimate() {
        const std::shared_ptr<Skill> ultimate = Owner_->skillController->FindUltimateSkill();
        if (!ultimate || !Owner_->IsAlive() || Owner_->Fury() < manaForFirstUlt) return;
        Owner_->OnFuryChange.Remove<&DorideziSign0::UseFirstUltimate>(this);
        ultimate->RequestUseSkill();
    }
    void OnTargetAfterSubAction(const FrostEffect& frost) {
        if (!frost.Owner || frost.Owner->casterCaching != Ref<IAbilityExecuter>(Owner_) || !frost.target ||
            !frost.target->IsStunned())
            return;
        isEnhanced_ = true;
        if (enhanceEffectSettings) enhanceEffectSettings->InitChange(Owner_->GetTransform());
    }
    void OnNormalAttackWhenDo() {
        if (!isEnhanced_) return;
        isEnhanced_ = false;
        ++blowsOnTheirWay_;
        TurnOffVFX();
    }
    void OnNormalAttackWhenHit(const Ref<BaseCharacter>&, const Ref<BaseCharacter>& victim,
                               BasicAttackData&) {
        if (blowsOnTheirWay_ < 1) return;
        --blowsOnTheirWay_;
        Bite(victim);
    }
    /// Adds the extra damage the first time that a blizzard hits, and uses it up.
    void OnUltDealDameToTargets(DorideziUltimateAbility&, const Characters& targets) {
        if (!std::exchange(isFirstCall_, false) || !std::exchange(isEnhanced_, false)) return;
        TurnOffVFX();
        const Characters bitten = targets;
        for (const Ref<ICharacter>& unit : bitten) Bite(unit);
    }
    void Bite(const Ref<ICharacter>& unit) {
        if (!unit || !Owner_) return;
        const float bite = percentTargetMaxHealthAsBonusDame * static_cast<float>(unit->MaxHP()) / 100;
        SkillDamage::Deal(Owner_, unit, std::min(bite, Owner_->AttackDamage() * percentAttackDamageCap / 100),
                          DamageType::Magical);
    }
    void OnTakeNormalAttack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>&, BasicAttackData&) {
        if (frost_ && attacker && percentApplyFrostToEnemyAttack > 0 &&
            percentApplyFrostToEnemyAttack >= static_cast<float>(Random::Battle().Int(1, 101)))
            frost_->Act(Owner_, {attacker}, {});
    }

    Ref<KSkill::FrostAction> frost_;
    bool isEnhanced_ = false, isFirstCall_ = false;
    int blowsOnTheirWay_ = 0;
};

DESCRIBE(DorideziSign0,
         MEMBERS(percentTargetMaxHealthAsBonusDame, percentAttackDamageCap, enhanceEffectSettings,
                 percentApplyFrostToEnemyAttack, isSign30, manaForFirstUlt));

}  // namespace talvenor
