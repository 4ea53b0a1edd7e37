#include "heroes/abilities/Dinger.h"

#include <algorithm>

#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/Trajectory.h"
#include "engine/core/Reused.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Every second rocket of Dinger explodes where it lands.
class DingerSign0 : public BaseSignature {
public:
    Ref<TargetBehaviour> TermExplosion_;
    float PercentNormalize = 0;  // the share of a rocket's damage for units around its target
    std::shared_ptr<VFXSettings> VfxExplosion;

    void Initialize(AbilityController&) override {
        weaker_.factor = PercentNormalize;
        weaker_.EndNormalize();
    }
    void TurnOffVFX() override { TurnOff(VfxExplosion); }

protected:
    void BeforeAbility(AbilityController&, BaseAbility& ability) override {
        auto* salvos = dynamic_cast<DingerUltimateAbility*>(&ability);
        if (!salvos) return;
        salvos_ = salvos;
        Follow<&DingerSign0::Explode>(salvos->Hitted_, this);
    }

private:
    void Explode(Unit dinger, const Characters& hits, KSkill::Projectile& rocket,
                 const Ref<KSkill::Action>& done, const Visitors& extra) {
        if (!salvos_ || !dinger || salvos_->FindIndexProjectileHit(rocket) % 2 != 1) return;
        // The rocket already hits from the next cell, so the explosion is at the target instead.
        const Vector3 place = hits.front() ? hits.front()->Position() : rocket.Position();
        SpawnAt(VfxExplosion, place);
        Characters near;
        if (TermExplosion_) TermExplosion_->Func(dinger, place, near);
        std::erase_if(near, [&](const auto& unit) { return std::ranges::find(hits, unit) != hits.end(); });
        if (near.empty()) return;
        Visitors power = extra;
        power.push_back(&weaker_);
        done->Act(dinger, near, power);
    }
    Ref<DingerUltimateAbility> salvos_;
    DamageNormalize weaker_;
};

/// Dinger's grenades bounce on, and do less damage then.
class DingerSign10 : public BaseSignature {
public:
    KSkill::ParabolType Gernade_;
    float PercentDecreaseDamaged = 0;  // the share of the damage that is left after a bounce
    int Bounce = 1;                    // of each grenade
    Ref<TargetBehaviour> Term;         // the next targets, around the place where it landed

    void Initialize(AbilityController&) override { weaker_.factor = PercentDecreaseDamaged; }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override {
        auto* volley = dynamic_cast<DingerAbility1*>(&ability);
        if (!volley) return;
        volley_ = volley;
        flying_.clear();
        use.AddModifier(&weaker_);
        volley->Init = [this]() -> std::shared_ptr<KSkill::KProjectileType> {
            auto grenades = MakeReused<KSkill::ParabolType>();
            *grenades = Gernade_;
            grenades->OnHits.Add<&DingerSign10::Hit>(this);  // first, so that it runs before the damage
            return grenades;
        };
    }

private:
    void Hit(Unit dinger, const Characters& hits, KSkill::Projectile& grenade);
    /// Lets the grenade that flies along this arc hit its target again.
    void Rise(KTrajectory& arc) {
        const auto risen =
            std::ranges::find(flying_, &arc, [](const Flying& each) { return each.grenade->Path(); });
        if (volley_ && risen != flying_.end()) std::erase(volley_->BeHitted_, risen->grenade->Target);
    }

    struct Flying {
        KSkill::Projectile* grenade;
        int bounces;
    };
    Ref<DingerAbility1> volley_;
    DamageNormalize weaker_;
    PooledList<Flying> flying_;
};

void DingerSign10::Hit(Unit dinger, const Characters& hits, KSkill::Projectile& grenade) {
    auto known = std::ranges::find(flying_, &grenade, &Flying::grenade);
    if (known == flying_.end()) known = flying_.insert(flying_.end(), {&grenade, 0});
    weaker_.normalizeTime = known->bounces > 0 ? 1 : 0;
    if (known->bounces++ >= Bounce || !Term || !dinger) return;
    const Vector3 place = grenade.Position();
    Characters found;
    Term->Func(dinger, place, found);
    const auto isStruck = [&](const Ref<ICharacter>& unit) {
        return std::ranges::find(hits, unit) != hits.end();
    };
    grenade.IsUseYAxis = true;  // hits when it has come down, not as soon as it is above a unit
    const auto other = std::ranges::find_if_not(found, isStruck);
    if (other != found.end()) {
        grenade.Target = *other;
        grenade.SetPath(MakePooled<ParabolTrajectory>(place, &(*other)->Owner(), Gernade_.Height));
    } else if (!found.empty()) {
        grenade.Target = found.front();
        const auto arc =
            MakePooled<RebounceParabolTrajectory>(place, &grenade.Target->Owner(), Gernade_.Height);
        arc->callback_.Add<&KSkill::Projectile::ClearBeHit>(&grenade);
        arc->callback_.Add<&DingerSign10::Rise>(this);
        grenade.SetPath(arc);
        grenade.Spare(grenade.Target);
    }
}

DESCRIBE(DingerSign0, Member<&Self::TermExplosion_>("_TermExplosion"),
         MEMBERS(PercentNormalize, VfxExplosion));
DESCRIBE(DingerSign10, Member<&Self::Gernade_>("_Gernade"), MEMBERS(PercentDecreaseDamaged, Bounce, Term));

}  // namespace talvenor
