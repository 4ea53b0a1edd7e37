/*
 * Carries normal attacks from a launcher to a victim and hands them over on arrival. Init prepares
 * a pooled projectile for one flight and has Timer call DoUpdate, which moves it until it hits,
 * runs out of time or completes its path. A hit takes the attack out of hitInfo, returns the
 * projectile to its pool and then delivers the attack; a piercing bolt delivers copies while it
 * flies on. Init clears hitInfo, so the attack has to be assigned after it.
 */
#include "battle/targeting/BaseProjectile.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/board/KMathf.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/EffectManager.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "engine/core/Log.h"
#include "engine/math/Numbers.h"
#include "engine/scene/Pool.h"
#include "foundation/Timer.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

void BaseProjectile::OnDisabled() {
    Timer::Leave<&BaseProjectile::DoUpdate>(this);
    hitInfo = nullptr;
}

void BaseProjectile::Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& victim) {
    speed = originalSpeed;
    owner = launcher;
    target = victim;
    Owner().tag = launcher->tag;
    selfCharacter = launcher->Get<BaseCharacter>();
    targetCharacter = victim->Get<BaseCharacter>();
    hitInfo = nullptr;
    curTimeDestroy = 0;
    EffectBehaviour::DisableOn(Owner());
    // Only projectiles of normal attacks fly by themselves. Skills use the same templates, and move them on
    // their own.
    Timer::Leave<&BaseProjectile::DoUpdate>(this);
    // Leaving first avoids a double subscription if Init runs twice without a disable in between.
    // DoUpdate is virtual, so subclasses get their own version called.
    Timer::Follow<&BaseProjectile::DoUpdate>(this);
}

void BaseProjectile::DoDestroy() { Pool::Of("QEV").Return(&Owner()); }

void BaseProjectile::DoUpdate(float step) {
    // Time is checked before distance: with timeDestroy 1 and steps of 0.25, the fourth update
    // ends the flight without a hit, even next to the target. If the target or owner is gone, the
    // projectile waits in place until then.
    curTimeDestroy += step;
    if (timeDestroy <= curTimeDestroy) return DoDestroy();
    if (!target || !owner) return;
    if (Distance(GetTransform().Position(), target->transform.Position() + kUp) > 1)
        return UpdateMovement(step);
    WhenHit();
}

void BaseProjectile::WhenHit() {
    // The hit may launch this projectile again, so it has to be back in its pool by then.
    const BasicAttack attack = std::move(hitInfo);
    const Ref<SceneObject> victim = target;
    // Whether the victim can be hit is decided on arrival, not at launch. If it can't, the
    // projectile is spent and the attack is lost.
    const bool isTargetable = targetCharacter && targetCharacter->IsTargetable();
    DoDestroy();
    if (isTargetable) SendMessagesAttackInfo(victim, attack);
}

void BaseProjectile::UpdateMovement(float step) {
    Transform& transform = GetTransform();
    const Vector3 place = transform.Position(), end = target->transform.Position(), way = end - place;
    // Turns a fifth of the way towards the target per update, whatever the step is. A way of
    // length 0 gives no direction to look in.
    if (!PlatformUtils::IsHeadless() && Length(way) > 0)
        transform.SetRotation(Slerp(transform.Rotation(), LookRotation(way), 0.2f));
    transform.SetPosition(MoveTowards(place, end, speed * step));
}
void StraightProjectile::UpdateMovement(float step) {
    GetTransform().SetPosition(
        MoveTowards(GetTransform().Position(), target->transform.Position() + kUp, speed * step));
}

void BaseProjectile::SendMessagesAttackInfo(const Ref<SceneObject>& victim, const BasicAttack& attack) {
    if (!victim) return LogError("Target null on BaseProjectile.SendMessagesAttackInfo");
    if (!attack) return;
    // Outside the battle phase an idle figure gets just the rounded-up damage, so 10.2 becomes 11,
    // and whether it was critical.
    if (!GameManager::instance || !GameManager::instance->IsBattlePhase()) {
        if (auto* figure = victim->Get<IIdleTarget>())
            figure->OnTakeDamage(CeilToInt(attack->dmgDealt), attack->isCritDmg);
    } else if (BaseController* controller = victim->Get<BaseController>()) {
        controller->TakeDamagedFromProjectile(attack);
    }
}

// --- CatapultProjectile

void CatapultProjectile::Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& victim) {
    BaseProjectile::Init(launcher, victim);
    // The end of the arc is fixed at launch, so a victim that walks away doesn't bend it. The
    // attack still goes to that victim once the arc is completed.
    trajectory.emplace(launcher->transform.Position(), victim->transform.Position(),
                       static_cast<float>(Height));
    GetTransform().LookAt(trajectory->PointLookAt(AbilityManager::DELTATIME()));
}

// Replaces the base update completely, so timeDestroy has no effect here and the arc alone decides
// when the flight ends.
void CatapultProjectile::DoUpdate(float step) {
    GetTransform().SetPosition(trajectory->Calculate(step));
    GetTransform().LookAt(trajectory->PointLookAt(step));
    if (!trajectory->IsCompleted()) return;
    const BasicAttack attack = std::move(hitInfo);
    const Ref<SceneObject> victim = target;
    if (!EffectArea.empty()) EffectManager::Show(EffectArea, trajectory->m_End, 1);
    DoDestroy();
    if (victim) SendMessagesAttackInfo(victim, attack);  // an illusion can be gone by then
}

// --- BallistaProjectile

void BallistaProjectile::Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& victim) {
    BaseProjectile::Init(launcher, victim);
    // The bolt is pooled: ModifyProjectile may have made it pierce in an earlier flight, and
    // except may still hold the units hit then.
    IsDestroyWhenHit = true;
    except.clear();
    // Fixed for the whole flight. A mesmerized launcher of team 0 gets 1 here, so its piercing
    // bolt hits units of team 0.
    IdTeam = FinderCharacter::TeamOf(selfCharacter);
    Vector3 way = victim->transform.Position() - launcher->transform.Position();
    way.y = 0;
    const Vector3 start = GetTransform().Position();
    // The path begins at the bolt's own position, which must be set before Init, and stays level.
    // Its length is DistanceConstant, however near the victim is.
    trajactory.emplace(start, start + Normalized(way) * DistanceConstant, speed);
}

bool BallistaProjectile::Touches(BaseCharacter& unit) const {
    const Vector3 place = GetTransform().Position();
    return CollisionCalculator::CircleCollision(place, Radius_, unit.Position(), unit.radius, false);
}

void BallistaProjectile::DoUpdate(float step) {
    if (!IsDestroyWhenHit) {
        Pierce();
    } else if (targetCharacter && owner && Touches(*targetCharacter)) {
        const BasicAttack attack = std::move(hitInfo);
        const Ref<SceneObject> victim = target;
        DoDestroy();
        return SendMessagesAttackInfo(victim, attack);
    }
    GetTransform().SetPosition(trajactory->Calculate(step));
    GetTransform().LookAt(trajactory->m_End);
    if (trajactory->IsCompleted()) DoDestroy();
}

/// Hits every enemy once; only the first gives the attacker its fury.
void BallistaProjectile::Pierce() {
    if (!GameManager::instance || !hitInfo || !owner) return;
    const auto& units = GameManager::instance->heroesManager->listUnitOnBoard;
    for (size_t i = 0; i < units.size(); ++i) {
        const Ref<BaseCharacter> unit = units[i] ? units[i]->Character() : nullptr;
        if (!unit || unit == selfCharacter || !unit->IsAlive() || unit->IsIgnored() ||
            unit->IdTeam() == IdTeam || !Touches(*unit) || std::ranges::find(except, unit) != except.end())
            continue;
        BasicAttack attack = BasicAttackCreater::Create(*hitInfo);
        // Must come before the push_back: if A, B and C are hit in turn, except is empty only for
        // A, so B and C get 0. The change is made to this victim's own attack, which keeps hitInfo
        // intact for the next one.
        if (!except.empty()) attack->ManaReceivePercent = 0;
        except.push_back(unit);
        SendMessagesAttackInfo(&unit->Owner(), attack);
    }
}

// --- ModifyBaseProjectile

void ModifyBaseProjectile::Act(KSkill::Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) {
        const Ref<BaseCharacter> hero = target.As<BaseCharacter>();
        if (!hero) continue;
        Release(hero);
        hero->OnNormalAttackWhenDo.Add<&ModifyBaseProjectile::ChangeName>(this);
        hero->Controller().ModifyProjectile.Add<&ModifyBaseProjectile::ModifyProjectile>(this);
        targetsCaching.push_back(hero);
    }
}
void ModifyBaseProjectile::ChangeName(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>&,
                                      BasicAttackData&) {
    attacker->Controller().ProjectileTempChange = ProjectileNew;
}
// Has to run after Init, which sets IsDestroyWhenHit back to true and fills in selfCharacter. For
// other projectile types the handlers stay until Remove or Reset.
void ModifyBaseProjectile::ModifyProjectile(BaseProjectile& projectile) {
    auto* bolt = dynamic_cast<BallistaProjectile*>(&projectile);
    if (!bolt) return;
    bolt->IsDestroyWhenHit = false;
    Release(bolt->selfCharacter);
}
void ModifyBaseProjectile::Release(const Ref<ICharacter>& unit) {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    if (hero && std::ranges::find(targetsCaching, unit) != targetsCaching.end()) {
        hero->OnNormalAttackWhenDo.Remove<&ModifyBaseProjectile::ChangeName>(this);
        hero->Controller().ModifyProjectile.Remove<&ModifyBaseProjectile::ModifyProjectile>(this);
    }
    // Erases even an entry that is no BaseCharacter, because the loop in Reset ends only when the
    // list is empty.
    std::erase(targetsCaching, unit);
}
void ModifyBaseProjectile::Remove(KSkill::Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& target : targets) Release(target);
}
// Hands over a copy of the last entry: Release erases it from the list, which would leave a
// reference to it dangling.
void ModifyBaseProjectile::Reset() {
    while (!targetsCaching.empty()) Release(Ref<ICharacter>(targetsCaching.back()));
}

DESCRIBE(BaseProjectile, MEMBERS(timeDestroy, speed));
DESCRIBE(StraightProjectile, Extends<BaseProjectile>());
DESCRIBE(CatapultProjectile, Extends<BaseProjectile>(), MEMBERS(EffectArea, Height));
DESCRIBE(BallistaProjectile, Extends<BaseProjectile>(), MEMBERS(DistanceConstant),
         Member<&Self::Radius_>("Radius"));
DESCRIBE(ModifyBaseProjectile, MEMBERS(ProjectileNew));

}  // namespace talvenor
