#include "heroes/abilities/Rafiki.h"

#include <memory>

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/CBehaviour.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "engine/time/After.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Rafiki's circles also heal the allies inside. A first circle may be there from the start of the battle,
/// and each of his kills may leave a ward.
class RafikiSign0 : public BaseSignature {
public:
    Ref<TargetBehaviour> Friends_;
    std::shared_ptr<VFXSettings> VFxRange_, VfxHealing_;
    // The first is a share of an ally's own attack damage, which heals the ally when a circle appears. The
    // second is a share of Rafiki's maximum HP, which heals the ally at every interval.
    float PercentHealingBasedOnAttack = 0, PercentHealingBasedOnMaxHPRafiki = 0;
    float Interval = 1;
    Vector2Int GridToPutNetherWard = BoardGeometryHexagon::EMPTY_GRID;
    bool AnotherDeath = false;

    void Initialize(AbilityController&) override {
        if (AnotherDeath) kills_.AddOnce(this, Owner_);
        const std::shared_ptr<Skill> ultimate = Owner_->skillController->FindUltimateSkill();
        if (GridToPutNetherWard == BoardGeometryHexagon::EMPTY_GRID || !ultimate || !ultimate->ability)
            return;
        AbilityController& opening = AbilityManager::Instance().AddExtraAbility(Owner_, ultimate->ability);
        opening_ = &opening;
        opening.StartAbility();
        const auto* cast = dynamic_cast<ActiveSkill*>(ultimate.get());
        const auto animator = Owner_->Controller().CharAnimator();
        if (!animator || !cast || !cast->Perform) return;
        animator->OnStartPerformSkill(cast->Perform->TotalTime);
        After(cast->Perform->TotalTime, animator, [animator] { animator->OnEndPerformSkill(); });
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        constexpr float kFirst = 0.1f;
        std::erase_if(circles_, [](const Circle& circle) { return !circle.ability; });
        for (size_t i = 0; i < circles_.size(); ++i) {
            WardTimer& timer = circles_[i].timer;
            timer.CurrentTime_ += deltaTime;
            if (timer.CurrentTime_ < kFirst + Interval * static_cast<float>(timer.Amount_)) continue;
            ++timer.Amount_;
            HealingPerWave(circles_[i].ability->PositionOfWard);
        }
    }
    void TurnOffVFX() override { TurnOff(VFxRange_, VfxHealing_); }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override {
        auto* circle = dynamic_cast<RafikiUltimateAbility*>(&ability);
        if (!circle) return;
        if (opening_ == &use) Follow<&RafikiSign0::ChoosePlace>(circle->ModifyPositionWard, this);
        Follow<&RafikiSign0::AddWards>(circle->SpawnNether, this);
        Follow<&RafikiSign0::RemoveWard>(circle->RemoveNetherWard, this);
    }
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        if (auto* wards = dynamic_cast<RafikiAbility1*>(&ability)) deathWards_ = wards;
    }

private:
    using CircleRef = const Ref<RafikiUltimateAbility>&;
    struct Circle {
        Ref<RafikiUltimateAbility> ability;
        WardTimer timer;
    };
    void ChoosePlace(CircleRef circle) {
        circle->PositionOfWard = BoardGeometryHexagon::KPointFromGrid(GridToPutNetherWard);
    }
    void AddWards(CircleRef circle) {
        RemoveWard(circle);
        circles_.push_back({circle, {}});
        if (VFxRange_) {
            VFxRange_->Duration = circle->Duration;
            VFxRange_->SpawnAt(circle->PositionOfWard);
        }
        for (const Ref<ICharacter>& unit : Find(Friends_, circle->PositionOfWard))
            HealingSystem::Heal(Owner_, {unit}, PercentHealingBasedOnAttack * unit->AttackDamage(), {}, 0);
    }
    void RemoveWard(CircleRef circle) {
        const Ref<RafikiUltimateAbility> over = circle;
        std::erase_if(circles_, [&](const Circle& each) { return each.ability == over; });
    }
    void HealingPerWave(Vector3 place) {
        const Characters friends = Find(Friends_, place);
        if (friends.empty()) return;
        HealingSystem::Heal(Owner_, friends,
                            PercentHealingBasedOnMaxHPRafiki * static_cast<float>(Owner_->MaxHP()), {}, 0);
        for (const Ref<ICharacter>& unit : friends) SpawnOn(VfxHealing_, unit);
    }
    /// Puts a ward where Rafiki has killed an enemy. Kills by such wards leave wards, too.
    void SummonWard(const Ref<ICharacter>&, const Ref<ICharacter>& victim) {
        if (!deathWards_ || !victim || KRulesFind::IsIllusion(victim)) return;
        if (const Ref<AIController> ward = deathWards_->SummonDeathWard(victim))
            kills_.AddOnce(this, ward->Character());
    }

    PooledList<Circle> circles_;
    Ref<RafikiAbility1> deathWards_;
    const AbilityController* opening_ = nullptr;
    UnitHook<&CCharacter::OnKill, &RafikiSign0::SummonWard> kills_;
};

DESCRIBE(RafikiSign0, Member<&Self::Friends_>("_Friends"), Member<&Self::VFxRange_>("_VFxRange"),
         Member<&Self::VfxHealing_>("_VfxHealing"),
         MEMBERS(PercentHealingBasedOnAttack, PercentHealingBasedOnMaxHPRafiki, Interval, GridToPutNetherWard,
                 AnotherDeath));

}  // namespace talvenor
