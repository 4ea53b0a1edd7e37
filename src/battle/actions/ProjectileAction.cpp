/*
 * Runs skills whose effect arrives by projectile. `Act` launches a wave and subscribes
 * `DoActionHit` to each projectile; `DoUpdate` moves them, launches further waves and decides when
 * the skill is over. A hit is reported to listeners and to other systems, split by side, and
 * turned into actions on the units struck, some of which last and are updated along with the
 * skill. Derived classes replace or extend the handling of hits. Hits come after `Act` has
 * returned or later still, so they rely on state kept in the object, which `Reset` puts back
 * before the next use.
 */
#include "battle/actions/ProjectileAction.h"

#include <cmath>

#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/SkillController.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor::KSkill {

// The lasting actions aren't copied here, because `StartLastingActions` makes fresh copies of them
// for each hit.
void ProjectileAction_::CopyParts() {
    CopyForBattle(actionWhenHitEnemies);
    CopyForBattle(actionWhenHitTeamate);
}

void ProjectileAction_::IgnoreUnit(const Ref<ICharacter>& unit) {
    if (unit) Kind().except.push_back(unit);
}

void ProjectileAction_::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    // Kept because projectiles land later, when `ExtraSpellPower` has to supply these values to
    // the actions.
    extraData = extra;
    Shaker::Shake(ShakepWave);
    ++amount;
    Kind().Owner = caster;
    // Subscribing between creation and launch makes sure that a projectile can't hit before its
    // listener is in place.
    for (const auto& projectile : Kind().CreateNew(targets))
        projectile->OnHits.Add<&ProjectileAction_::DoActionHit>(this);
    Kind().Launch();
}

void ProjectileAction_::DoUpdate(Caster caster, const Characters& targets, float deltaTime,
                                 const Visitors& extra) {
    Kind().DoUpdate(deltaTime);
    // `amount` counts the waves so far, the first from `Act` included. With `Interval` = 2 and
    // `Duration` = 5, waves follow at 2 and 4 seconds, since floor(2 / 2) = 1 reaches 1 and
    // floor(4 / 2) = 2 reaches 2; at 6 the duration is over. One update launches at most one wave,
    // so a long frame is caught up over several updates. An `Interval` of 0 must be ruled out
    // before the division.
    if (!isStopped_ && Interval > 0 && currentOverTime <= Duration &&
        std::floor(currentOverTime / Interval) >= static_cast<float>(amount))
        Act(caster, targets, extra);
    // The index and the copied reference keep this loop valid if an update causes a hit that
    // appends to the list.
    for (size_t i = 0; i < ActionsOverTimeInGame.size(); ++i)
        if (Ref<ActionOverTime> action = ActionsOverTimeInGame[i]; action && !action->IsCompleted)
            action->DoUpdate(caster, targets, deltaTime, extra);
    // Finished actions must leave the list before the check below, which needs it empty.
    EndOverTime(false);
    currentOverTime += deltaTime;
    // `isStopped_` ends the wait for `Duration`, but not the wait for projectiles and lasting
    // actions.
    if ((currentOverTime >= Duration || isStopped_) && Kind().IsCompletedWhenAllProjectileHit() &&
        ActionsOverTimeInGame.empty())
        Completed();
}

void ProjectileAction_::Aim(const std::shared_ptr<VFXSettings>& vfx, Caster caster,
                            const Characters& targets) {
    if (!caster) return;
    for (const Ref<ICharacter>& target : targets)
        if (target) SpawnAt(vfx, caster->Position(), target->Position() - caster->Position());
}

// Both lists are overwritten by the next split, so their contents hold for the current hit only.
// Null units are left out.
void ProjectileAction_::SplitBySide(const Ref<ICharacter>& owner, const Characters& hits) {
    enemies_.clear();
    teammates_.clear();
    const int team = FinderCharacter::TeamOf(owner);
    for (const Ref<ICharacter>& unit : hits)
        if (unit) (unit->IdTeam() != team ? enemies_ : teammates_).push_back(unit);
}

void ProjectileAction_::NotifyUltimate(const Ref<ICharacter>& owner, const Characters& hits) {
    // Both bounds are excluded: neither `NONE` nor `ENE_ULTIMATE` itself is reported.
    if (Tag_ > AbilityTag::NONE && Tag_ < AbilityTag::ENE_ULTIMATE)
        ViewUltimate::Add(owner.As<BaseCharacter>(), this, hits);
}
void ProjectileAction_::NotifySkillController(const Ref<ICharacter>& owner, const Characters& hits) {
    if (owner && owner->skillController)
        owner->skillController->DoAbilityFromAnotherAbilityHit(owner, hits, ExtraSpellPower());
}

void ProjectileAction_::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                                    Projectile& projectile) {
    // The order matters: listeners hear of the hit before any action has changed the units, and
    // `OnAfterHitTargets` follows once all actions have started. The split must come before the
    // actions, which read its lists. `IsHit` turns true for hits on the own side as well.
    OnHitTargets(owner, hits, projectile);
    NotifyUltimate(owner, hits);
    NotifySkillController(owner, hits);
    SplitBySide(owner, hits);
    isHit = true;
    ActAll(actionWhenHitEnemies, owner, enemies_, ExtraSpellPower());
    ActAll(actionWhenHitTeamate, owner, teammates_, ExtraSpellPower());
    if (!enemies_.empty()) StartLastingActions(owner);
    OnAfterHitTargets(owner, hits, projectile);
}

/// Copies each lasting action once for the whole hit, and starts the copy on every enemy that was hit.
void ProjectileAction_::StartLastingActions(const Ref<ICharacter>& owner) {
    const bool isFromEnemy = typeAddNewAbilityToTarget == ETypeAddNewAbilityToTarget::Target;
    for (size_t i = 0; i < ActionOvertimeWhenHitEnemies.size(); ++i) {
        // One copy serves all enemies of this hit, while another hit gets another copy, so
        // overlapping hits don't disturb each other.
        const Ref<ActionOverTime> copy = overTimeCopies_.Make(ActionOvertimeWhenHitEnemies[i]);
        if (!copy) continue;
        ActionsOverTimeInGame.push_back(copy);
        auto* nested = dynamic_cast<ProjectileAction_*>(copy.Get());
        for (const Ref<ICharacter>& enemy : enemies_) {
            // The starting point has to be set before `Act`, which creates and launches the nested
            // projectiles.
            if (nested) nested->SetLaunchFrom(isFromEnemy ? enemy : owner);
            copy->Act(owner, {enemy}, ExtraSpellPower());
        }
    }
}

void ProjectileAction_::EndOverTime(bool all) {
    std::erase_if(ActionsOverTimeInGame, [&](const Ref<ActionOverTime>& action) {
        if (!action) return true;
        if (!all && !action->IsCompleted) return false;
        // The action is reset before it goes back, so that the next hit to receive this copy
        // doesn't inherit its state.
        action->Reset();
        overTimeCopies_.GiveBack(action);
        return true;
    });
}

void ProjectileAction_::Reset() {
    currentOverTime = 0;
    amount = 0;
    isStopped_ = isHit = false;
    Kind().Reset();
    // Ends running actions too; their copies would otherwise never return to `overTimeCopies_`.
    EndOverTime(true);
    ViewUltimate::Remove(this);
}

// --- Daggers

void DarkJavelinProjectile::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, Projectile&) {
    // This replaces the handling of the base class: there is no split by side, the hit events
    // aren't raised, no lasting actions start, and `IsHit` stays false.
    NotifyUltimate(owner, hits);
    ActAll(actionWhenHitEnemies, owner, hits, ExtraSpellPower());
    if (IsSendCharacterHittedToAnotherAbility) NotifySkillController(owner, hits);
}

void ShadowbladeProjectile::CopyParts() {
    ProjectileAction_::CopyParts();
    HitWhenBack = CopyForBattle(HitWhenBack);
    HitMaxDagger = CopyForBattle(HitMaxDagger);
}
void ShadowbladeProjectile::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    // Each wave calls `Act` again. Without the removal, the listener would be added once per wave,
    // and `HitMaxDagger` would run several times for one event.
    kind.HitMax.Remove<&ShadowbladeProjectile::ActHitMax>(this);
    kind.HitMax.Add<&ShadowbladeProjectile::ActHitMax>(this);
    ProjectileAction_::Act(caster, targets, extra);
}
void ShadowbladeProjectile::Reset() {
    kind.HitMax.Remove<&ShadowbladeProjectile::ActHitMax>(this);
    ProjectileAction_::Reset();
}
void ShadowbladeProjectile::ActHitMax(const Ref<ICharacter>& owner, const Characters& units) {
    if (HitMaxDagger) HitMaxDagger->Act(owner, units, ExtraSpellPower());
}
void ShadowbladeProjectile::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                                        Projectile& projectile) {
    const auto* path = dynamic_cast<SwingBackNotFollowUnit*>(projectile.Path());
    // A projectile with another kind of path, or with none, gives null in the cast and is treated
    // as flying out. On the way back, only enemies are acted on, and no lasting actions start.
    if (!path || !path->IsBack) return ProjectileAction_::DoActionHit(owner, hits, projectile);
    NotifyUltimate(owner, hits);
    OnHitTargetsWhenBack(owner, hits, projectile);
    NotifySkillController(owner, hits);
    SplitBySide(owner, hits);
    if (HitWhenBack) HitWhenBack->Act(owner, enemies_, ExtraSpellPower());
}

// --- From target to target

void MultiTargetParabolProjectileAction::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                                                     Projectile& projectile) {
    ProjectileAction_::DoActionHit(owner, hits, projectile);
    if (isSetCodeToFindTargetInstead) return;
    auto* path = dynamic_cast<MultiTargetParabolTrajectory*>(projectile.Path());
    found_.clear();
    // The count rises with every hit that gets here, whichever projectile made it. With
    // `totalExtraTarget` = 3, the first and second hits look for another target and the third
    // doesn't, so there are three hits at most for a single projectile.
    if (++currentExtraTargetCount < totalExtraTarget && extraTargetFinder && owner)
        extraTargetFinder->Func(owner, owner->Position(), found_);
    if (!found_.empty() && path) {
        // The projectile and its path each hold a target, and both must change together.
        projectile.Target = found_.front();
        path->SetNewTarget(&found_.front()->Owner());
        return;
    }
    // Reached when the count is used up or nobody was found. It also lets `DoUpdate` finish the
    // action before `Duration` has passed.
    isStopped_ = true;  // the projectile stays where it is
}
void MultiTargetParabolProjectileAction::Reset() {
    currentExtraTargetCount = 0;
    ProjectileAction_::Reset();
}

}  // namespace talvenor::KSkill

namespace talvenor {
using namespace KSkill;
// The common settings are described once, and the classes below extend them. Each of those adds
// its own `kind` under a name that differs from class to class, though the C++ member is called
// the same.
DESCRIBE(ProjectileAction_, Member<&Self::Tag_>("_Tag"),
         MEMBERS(ShakepWave, Duration, Interval, actionWhenHitEnemies, actionWhenHitTeamate,
                 typeAddNewAbilityToTarget, ActionOvertimeWhenHitEnemies));
DESCRIBE(LinearProjectile, Extends<ProjectileAction_>(), Member<&Self::kind>("rocket"));
DESCRIBE(ProjectileAction, Extends<ProjectileAction_>(), Member<&Self::kind>("Ripples"));
DESCRIBE(ParabolProjectile, Extends<ProjectileAction_>(), Member<&Self::kind>("parabols"));
DESCRIBE(SwingbackProjectile, Extends<ProjectileAction_>(), Member<&Self::kind>("boomerang"));
DESCRIBE(ConditionalSwingbackProjectileAction, Extends<ProjectileAction_>(),
         Member<&Self::kind>("conditionalSwingbackProjectile"));
DESCRIBE(DarkJavelinProjectile, Extends<ProjectileAction_>(), Member<&Self::kind>("DarkJavelin"),
         MEMBERS(IsSendCharacterHittedToAnotherAbility));
DESCRIBE(ShadowbladeProjectile, Extends<ProjectileAction_>(), Member<&Self::kind>("shadowBale"),
         MEMBERS(HitWhenBack, HitMaxDagger));
DESCRIBE(MultiTargetParabolProjectileAction, Extends<ProjectileAction_>(), Member<&Self::kind>("parabols"),
         MEMBERS(extraTargetFinder, totalExtraTarget, isSetCodeToFindTargetInstead));
}  // namespace talvenor
