/*
 * Picks units by distance or angle within a cone, and uses that rule to give Turk extra attacks
 * while his ultimate is in its attack state. The signature prepares the extra attack once, then
 * switches it on and off as the ultimate reports its state. Independently, it records the poison
 * burns that he applies, and each time he hurts a unit with a running one, it restarts a single
 * attack speed buff.
 */
#include "heroes/abilities/Turk.h"

#include <algorithm>
#include <cmath>

#include "battle/actions/Burns.h"
#include "battle/actions/NormalAttackHooks.h"
#include "battle/board/KMathf.h"
#include "battle/services/DamageListeners.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "engine/describe/Enum.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {
namespace KSkill {

ENUM(ETuskSignatureUltTermType, int, Nearest = 0, Farthest = 1, MinAngle = 3)

/// Finds units within an angle in front of the caster.
class TuskSignatureUltTerm : public TargetBehaviour {
public:
    ETuskSignatureUltTermType typeFinder{};
    float Range = 9999;
    RelationShip relationShip{};
    int Amount = 1;          // how many units it considers; MinAngle considers only those in sight
    float SightAngle = 360;  // in degrees, both sides together

    // Without a caster the candidates stay empty, so the lambdas that use it are not called and
    // the result is empty. The search is centred on position, while angles and distances are
    // measured from the caster.
    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override {
        Characters candidates;
        if (caster) FinderCharacter::FindAOECharacter(caster, position, Range, relationShip, candidates);
        found.clear();
        using Type = ETuskSignatureUltTermType;
        const auto angle = [&](const Ref<ICharacter>& unit) {
            return KMathf::Angle(caster->GetTransform().Forward(), unit->Position() - caster->Position());
        };
        const float sight = typeFinder == Type::Nearest ? std::fmod(SightAngle, 361.0f) : SightAngle;
        // The angle is measured to one side, so it is doubled: with a sight of 90 degrees, a unit
        // 40 degrees off gives 80 and is in sight, while one 50 degrees off gives 100 and is not.
        const auto isInSight = [&](const Ref<ICharacter>& unit) { return 2 * angle(unit) <= sight; };
        // The smallest value is picked first, so Farthest negates the distance: -5 comes before
        // -3.
        const auto order = [&](const Ref<ICharacter>& unit) {
            if (typeFinder == Type::MinAngle) return angle(unit);
            const float distance = Distance(unit->Position(), caster->Position());
            return typeFinder == Type::Nearest ? distance : -distance;
        };
        if (typeFinder == Type::MinAngle)
            std::erase_if(candidates, [&](const Ref<ICharacter>& unit) { return !isInSight(unit); });
        if (typeFinder == Type::Farthest) std::ranges::reverse(candidates);  // the last one wins a tie
        // For Nearest and Farthest, a unit out of sight still uses up a turn. With Amount 2, a
        // nearest unit behind the caster and two in front, only the nearer of those two is found.
        for (int i = 0; i < Amount && !candidates.empty(); ++i) {
            const auto next = std::ranges::min_element(candidates, {}, order);
            if (isInSight(*next)) found.push_back(*next);
            candidates.erase(next);
        }
    }
};

}  // namespace KSkill

/// During his ultimate, Turk also hits other enemies in front of him. Hurting poisoned enemies makes him
/// faster.
class TuskSign0 : public BaseSignature, public IHurt {
public:
    Ref<ExtraNormalAttack> extraNormalAttackConfig;
    int totalExtraNormalAttack = 0;
    FlatValue percentDamageOfExtraNormalAttack;
    float percentAttackSpeedBonus = 0, durationAttackSpeedBonus = 0;

    void Initialize(AbilityController&) override {
        if (extraNormalAttackConfig) {
            extraNormalAttackConfig->Amount = totalExtraNormalAttack;
            extraNormalAttackConfig->percentDamaed = percentDamageOfExtraNormalAttack.value_ / 100;
            // The rule is replaced by a copy before its Amount changes, so the configured rule
            // keeps its own value. With 2 extra attacks, the copy looks for 3 units.
            extraNormalAttackConfig->Finded = CopyForBattle(extraNormalAttackConfig->Finded);
            // Finds one enemy more, because the rule also finds his normal target.
            if (const auto rule = extraNormalAttackConfig->Finded.As<KSkill::TuskSignatureUltTerm>())
                rule->Amount = totalExtraNormalAttack + 1;
        }
        // Without a speed bonus neither listener is registered, so burns_ stays empty and speed_
        // stays null.
        if (percentAttackSpeedBonus == 0) return;
        speed_ =
            Give(Owner_, Stat::AttackSpeed, percentAttackSpeedBonus, 0, Kind::Buff, durationAttackSpeedBonus);
        // The buff is ended at once. Only its token is needed here, which Hurt_ restarts later.
        speed_->ForceEnd();
        Owner_->OnApplyBurnToVictim.Add<&TuskSign0::OnApplyBurnToVictim>(this);
        NotifyDamage().AddAttackNotify(Owner_, this);
    }
    void Exit(AbilityController& controller) override {
        if (extraNormalAttackConfig) extraNormalAttackConfig->Reset();
        BaseSignature::Exit(controller);
    }
    void Hurt_(const Ref<ICharacter>&, const Ref<ICharacter>& victim, DamagedHasVistior&) override {
        // Finished burns go first, so that a unit whose poison has run out no longer counts as
        // poisoned.
        std::erase_if(burns_, [](const Ref<PoisonCaskBurnd>& burn) { return !burn || burn->IsCompleted(); });
        if (std::ranges::any_of(burns_,
                                [&](const Ref<PoisonCaskBurnd>& burn) { return burn->victim == victim; }))
            Owner_->Restart(speed_, this);
    }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        if (auto* corner = dynamic_cast<TurkUltimateAbility*>(&ability))
            Follow<&TuskSign0::OnUltimateStateChanged>(corner->OnStateChanged, this);
    }

private:
    // Other states change nothing, so the extra attacks stay on from Attack until Completed.
    void OnUltimateStateChanged(TurkUltimateAbility::TurkStateUtimate state) {
        if (!extraNormalAttackConfig || !Owner_) return;
        if (state == TurkUltimateAbility::TurkStateUtimate::Attack)
            extraNormalAttackConfig->Act(Owner_, {Owner_}, {});
        if (state == TurkUltimateAbility::TurkStateUtimate::Completed)
            extraNormalAttackConfig->Remove(Owner_, {Owner_}, {});
    }
    void OnApplyBurnToVictim(BurnDamaged& burn) {
        auto* poison = dynamic_cast<PoisonCaskBurnd*>(&burn);
        if (!poison) return;
        // Drops the older burn on the same unit before adding the new one: with burns on A and B,
        // a new one on A leaves B and the new A.
        std::erase_if(burns_, [&](const Ref<PoisonCaskBurnd>& other) {
            return !other || other->victim == burn.victim;
        });
        burns_.push_back(poison);
    }

    SoftToken speed_;
    PooledList<Ref<PoisonCaskBurnd>> burns_;  // the newest burn of his casks on each unit
};

using KSkill::TuskSignatureUltTerm;
DESCRIBE(TuskSignatureUltTerm, MEMBERS(typeFinder, Range, relationShip, Amount, SightAngle));
DESCRIBE(TuskSign0,
         MEMBERS(extraNormalAttackConfig, totalExtraNormalAttack, percentDamageOfExtraNormalAttack,
                 percentAttackSpeedBonus, durationAttackSpeedBonus));

}  // namespace talvenor
