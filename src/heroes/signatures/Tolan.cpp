#include <memory>

#include "battle/actions/BuffActions.h"
#include "battle/actions/DamageActions.h"
#include "battle/actions/ProjectileAction.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/KMathf.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacterManager.h"
#include "battle/values/TakeOutIf.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// After every few blows Tolan throws a knife. It stays where it lands until his ultimate calls it back.
class TolanSign0 : public BaseSignature {
public:
    int attackCountToThrowKnife = 0;
    int totalKnifePerThrowAction = 1;  // 1, or 2 side by side
    float percentKnifeDamageBasedOnAttack = 0;
    int totalKnifeToHeal = 2;  // how many knives he has to catch to be healed
    float percentKnifeHealBasedOnAttack = 0;
    int totalKnifeToStun = 3;  // how many returning knives stun a unit, if his ultimate has level 2
    float tolanKnifeLifetime = 0, tolanKnifeRange = 3;
    Ref<KSkill::ConditionalSwingbackProjectileAction> tolanKnifeActionConfig;
    Ref<KSkill::CreateDamage> tolanKnifeDamageConfig;
    Ref<KSkill::ShadowbladeProjectile> shadowbladeProjectileActionConfig;  // calls the knives back
    Ref<TargetBehaviour> farthestIn3Cell;
    Ref<KSkill::CreateDamage> tolanUltimateDamageConfig;
    Ref<KSkill::BuffHardCC> tolanUltimateStunConfig;

    void Initialize(AbilityController&) override {
        if (!tolanKnifeActionConfig || !shadowbladeProjectileActionConfig) return Completed();
        offset_ = tolanKnifeActionConfig->kind.Offset;
        tolanKnifeActionConfig->OnHitTargets.Add<&TolanSign0::OnKnifeHits>(this);
        shadowbladeProjectileActionConfig->kind.OnReach.Add<&TolanSign0::RetrieveKnives>(this);
        shadowbladeProjectileActionConfig->OnHitTargetsWhenBack.Add<&TolanSign0::CountCatch>(this);
        if (tolanKnifeDamageConfig)
            tolanKnifeDamageConfig->PercentBasedOnCasterAttribute = percentKnifeDamageBasedOnAttack;
        Owner_->OnRealDead.Add<&TolanSign0::EndKnives>(this);
        Owner_->OnNormalAttackWhenHit.Add<&TolanSign0::OnNormalAttackWhenHit>(this);
    }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (isCompleted_) return;
        tolanKnifeActionConfig->DoUpdate(Owner_, {}, deltaTime, {});
        shadowbladeProjectileActionConfig->DoUpdate(Owner_, {}, deltaTime, {});
        const auto isOver = [&](KnifeOnGround& each) {
            return (each.age += deltaTime) >= tolanKnifeLifetime;
        };
        TakeOutIf(knivesOnGround_, isOver, [](const KnifeOnGround& each) {
            if (Way* way = WayOf(*each.knife)) way->CompleteOnCall();
        });
    }
    void Exit(AbilityController& controller) override {
        knivesOnGround_.clear();
        if (tolanKnifeActionConfig) tolanKnifeActionConfig->Reset();
        if (shadowbladeProjectileActionConfig) shadowbladeProjectileActionConfig->Reset();
        BaseSignature::Exit(controller);
    }

protected:
    void SkillUsed(Skill& skill) override {
        if (!IsUltimate(skill) || isCompleted_) return;
        caught_ = 0;
        hits_.clear();
        const Characters targets = Find(farthestIn3Cell);
        if (targets.empty()) return RetrieveKnives();  // there is no blade that could call them back
        shadowbladeProjectileActionConfig->Act(Owner_, targets, {});
    }

private:
    using Way = ConditionalSwingbackTracjectory;
    struct KnifeOnGround {
        std::shared_ptr<KSkill::Projectile> knife;
        float age;
    };
    static Way* WayOf(const KSkill::Projectile& knife) { return dynamic_cast<Way*>(knife.Path()); }

    void OnNormalAttackWhenHit() {
        if (++blows_ != attackCountToThrowKnife) return;
        blows_ = 0;
        ThrowSwingbackKnife();
    }
    void ThrowSwingbackKnife() {
        const Ref<ICharacter> target = FindFarthest();
        if (!target) return;
        constexpr float kApart = 0.2f;
        const Vector3 way = Normalized(target->Position() - Owner_->Position());
        const auto sign = [](float part) { return static_cast<float>((part > 0) - (part < 0)); };
        const Vector3 side = kApart * Vector3(sign(way.z), 0, -sign(way.x));
        if (totalKnifePerThrowAction != 2) return Throw(target, Vector3(0));
        Throw(target, side);
        Throw(target, -side);
    }
    void Throw(const Ref<ICharacter>& target, Vector3 side) {
        auto& kind = tolanKnifeActionConfig->kind;
        kind.Offset = offset_ + side;
        tolanKnifeActionConfig->Act(Owner_, {target}, {});
        if (!kind.Projectiles.empty()) knivesOnGround_.push_back({kind.Projectiles.back(), 0});
    }
    Ref<ICharacter> FindFarthest() const {
        const int spared = Owner_->IsMesmerized() ? (Owner_->IdTeam() + 1) % 2 : Owner_->IdTeam();
        const Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(Owner_->Position());
        const int range = static_cast<int>(tolanKnifeRange);
        int best = 0;
        Ref<ICharacter> found;
        for (const Ref<ICharacter>& unit : CCharacterManager::Instance().AllCharacter) {
            if (!unit || unit->IdTeam() == spared || !unit->IsAlive() || !unit->IsTargetable() ||
                unit->IsIgnored() || unit->IsStasis())
                continue;
            const int distance =
                KMathf::RangeHexOdd_R(cell, BoardGeometryHexagon::KGridFromPoint(unit->Position()));
            if (distance < best || distance > range) continue;
            best = distance;
            found = unit;
            if (best == range) break;
        }
        return found;
    }

    void OnKnifeHits(const Ref<ICharacter>&, const Characters& units, KSkill::Projectile& knife) {
        const Characters struck = units;
        Way* way = WayOf(knife);
        for (const Ref<ICharacter>& unit : struck) {
            if (!unit || !way) return;
            if (unit == Owner_) {
                if (!way->IsBack) continue;
                CountCatch();
                way->CompleteOnCall();
            } else if (unit->IdTeam() != Owner_->IdTeam() && !way->IsBack) {
                if (tolanKnifeDamageConfig) tolanKnifeDamageConfig->Act(Owner_, {unit}, {});
            } else {
                HitOnTheWayBack(unit);
            }
        }
    }
    void HitOnTheWayBack(const Ref<ICharacter>& unit) {
        if (tolanUltimateDamageConfig) tolanUltimateDamageConfig->Act(Owner_, {unit}, {});
        if (UltimateLevel() < 2 || ++hits_[unit] < totalKnifeToStun) return;
        hits_[unit] = 0;
        if (tolanUltimateStunConfig) tolanUltimateStunConfig->Act(Owner_, {unit}, {});
    }
    void CountCatch() {
        if (percentKnifeHealBasedOnAttack <= 0 || ++caught_ != totalKnifeToHeal) return;
        caught_ = 0;
        HealingSystem::Heal(Owner_, {Owner_}, Owner_->AttackDamage() * percentKnifeHealBasedOnAttack / 100,
                            {}, 0);
    }

    void RetrieveKnives() {
        for (const KnifeOnGround& each : std::exchange(knivesOnGround_, {})) {
            each.knife->ClearBeHit();  // on its way back, it may hit the same units again
            if (Way* way = WayOf(*each.knife)) way->SwingbackOnCall();
        }
    }
    void EndKnives() {
        for (const KnifeOnGround& each : std::exchange(knivesOnGround_, {}))
            if (Way* way = WayOf(*each.knife)) way->CompleteOnCall();
    }

    PooledList<KnifeOnGround> knivesOnGround_;
    PooledMap<Ref<ICharacter>, int> hits_;  // hits by returning knives, since the last stun
    Vector3 offset_{0};
    int blows_ = 0, caught_ = 0;
};

DESCRIBE(TolanSign0,
         MEMBERS(attackCountToThrowKnife, totalKnifePerThrowAction, percentKnifeDamageBasedOnAttack,
                 totalKnifeToHeal, percentKnifeHealBasedOnAttack, totalKnifeToStun, tolanKnifeLifetime,
                 tolanKnifeRange, tolanKnifeActionConfig, tolanKnifeDamageConfig,
                 shadowbladeProjectileActionConfig, farthestIn3Cell, tolanUltimateDamageConfig,
                 tolanUltimateStunConfig));

}  // namespace talvenor
