#include "heroes/abilities/FellowRaven.h"

#include <algorithm>

#include "battle/presentation/VFXSettings.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(RavenWing, Extends<KSkill::Boomerang>());
DESCRIBE(FellowRavenUltimate, Extends<KSkill::ProjectileAction_>(), Member<&Self::kind>("boomerang"),
         MEMBERS(PercentBasedOnCasterAttribute, damageType, PercentLifeLeech));

void RavenWing::InitTrajectory(KSkill::Projectile& wing) {
    Boomerang::InitTrajectory(wing);
    auto* path = dynamic_cast<SwingBackTracjectory*>(wing.Path());
    if (!path) return;
    std::erase_if(flights_,
                  [&](const auto& flight) { return flight->wing == &wing || flight->wing->IsCompleted(); });
    const auto flight = MakePooled<Flight>();
    flight->wing = &wing;
    flights_.push_back(flight);
    wing.collision = CollisionType::AllEnemies;
    path->OnTurn.Add<&Flight::Turn>(flight.get());
}

std::shared_ptr<RavenWing::Flight> RavenWing::Find(const KSkill::Projectile& wing) const {
    const auto at = std::ranges::find_if(flights_, [&](const auto& flight) { return flight->wing == &wing; });
    return at == flights_.end() ? nullptr : *at;
}

void RavenWing::Reset() {
    Boomerang::Reset();
    flights_.clear();
}

void FellowRavenUltimate::DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                                   const Visitors& extra) {
    extraData = extra;
    ProjectileActionOf::DoUpdate(caster, targets, deltaTime, extra);
}

void FellowRavenUltimate::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                                      KSkill::Projectile& wing) {
    const std::shared_ptr<RavenWing::Flight> flight = kind.Find(wing);
    if (hits.empty() || !flight) return;
    ViewUltimate::Add(owner.As<BaseCharacter>(), this, hits);
    Characters enemies, friends;
    for (const Ref<ICharacter>& unit : hits)
        if (unit) (unit->IdTeam() == wing.IdTeamOwner ? friends : enemies).push_back(unit);
    DoCreateDamage(owner, enemies, *flight);
    DoIncreaseHp(owner, friends, *flight);
}

void FellowRavenUltimate::DoCreateDamage(const Ref<ICharacter>& owner, const Characters& enemies,
                                         RavenWing::Flight& flight) {
    const float strength = owner->AttackDamage() * PercentBasedOnCasterAttribute.Accept(ExtraSpellPower());
    for (const Ref<ICharacter>& enemy : enemies) {
        const float damage = strength * SkillDamage::Factor(owner, enemy.As<BaseCharacter>());
        const ResultDamaged result = SkillDamage::DealExactly(owner, enemy, damage, damageType);
        if (result.Status != EResultDamaged::Block) flight.dealt.push_back(result.Damaged);
    }
}

void FellowRavenUltimate::DoIncreaseHp(const Ref<ICharacter>& owner, const Characters& friends,
                                       const RavenWing::Flight& flight) const {
    for (const Ref<ICharacter>& unit : friends)
        for (const float dealt : flight.dealt)
            HealingSystem::Heal(owner, {unit}, dealt * PercentLifeLeech.value_, {}, 0);
}

}  // namespace talvenor
