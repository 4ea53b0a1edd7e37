#include "battle/actions/UnitMotions.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/skills/AbilityManager.h"
#include "battle/units/BaseController.h"
#include "battle/units/CharacterMovement.h"
#include "battle/values/BetweenBattles.h"

namespace talvenor {

Vector3 Displacement::Begin(Unit unit, Vector3 place) {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    if (!hero || !GameManager::instance) return place;
    if (hero->IsDied() && !hero->IsGhosted()) return place;  // a dead unit holds no cell
    const Ref<CharacterMovement> walk = hero->Controller().CharacterMovement();
    if (walk->isMoving) {  // ends the walk, because the unit goes elsewhere now
        walk->isMoving = false;
        hero->OnEndMove();
    }
    const Vector2Int cell = BoardGeometryHexagon::KGridFromPoint(place);
    if (!Is_::GridValid(cell)) return BoardGeometryHexagon::KPointFromGrid(hero->GridPoint());
    BoardSet::Release(hero);
    const Vector2Int taken = BoardSet::SetSurround(hero, cell);
    return taken == cell ? place : BoardGeometryHexagon::KPointFromGrid(taken);
}

void Displacement::End(Unit unit) {
    const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    if (!hero || !hero->IsAlive() || !Is_::GridValid(hero->GridPoint())) return;
    if (hero->Controller().CharacterMovement()->isMoving) return;
    hero->SetPosition(BoardGeometryHexagon::KPointFromGrid(hero->GridPoint()));
}

Routine Displacement::Leap(Ref<ICharacter> unit, Vector3 place, float height, float duration,
                           Vector3 lookAt) {
    const Routine jump =
        AbilityManager::IEJumpTo(&unit->Owner(), unit->Position(), place, height, duration, lookAt);
    co_await jump;
    if (unit) End(unit);
}

Routine Displacement::Face(Ref<ICharacter> unit, Vector3 point, float seconds) {
    const Quaternion start = unit->GetTransform().Rotation();
    const Vector3 way = point - unit->Position();
    if (way == kOrigin) co_return;
    for (float turned = 0; turned < seconds;) {
        co_await NextStep();
        if (!unit) co_return;
        turned += AbilityManager::DELTATIME();
        unit->GetTransform().SetRotation(Slerp(start, LookRotation(way), std::min(1.0f, turned / seconds)));
    }
}

void UnitMotions::Start(Unit unit, const Routine& motion, std::function<void()> replaced) {
    if (Running* earlier = running_.Find(unit)) {
        const Running stopped = *earlier;
        if (stopped.replaced && stopped.motion.IsRunning()) stopped.replaced();
        RoutineHandle(stopped.motion).Stop();
    }
    running_[unit] = {motion, std::move(replaced)};
    AbilityManager::Instance().Run(motion);
}

/// Runs a motion beside an earlier one, and ends when both are over.
static Routine RunUntilBothEnd(RoutineHandle earlier, Routine motion) {
    co_await motion;
    co_await earlier;
}

void UnitMotions::Add(Unit unit, const Routine& motion) {
    const Routine all = Has(unit) ? RunUntilBothEnd(running_[unit].motion, motion) : motion;
    running_[unit] = {all, {}};
    AbilityManager::Instance().Run(all);
}

bool UnitMotions::Has(Unit unit) const {
    const Running* running = running_.Find(unit);
    return running && running->motion.IsRunning();
}

void UnitMotions::Stop(Unit unit) {
    const Running* running = running_.Find(unit);
    if (!running) return;
    RoutineHandle motion = running->motion;
    running_.Remove(unit);
    motion.Stop();
}

void UnitMotions::Stop(const RoutineHandle& motion) {
    for (const auto& [unit, running] : running_)
        if (running.motion == motion) return Stop(Ref<ICharacter>(unit));
    RoutineHandle(motion).Stop();
}

void UnitMotions::Clear() {
    for (auto& [unit, running] : running_) running.motion.Stop();
    running_.clear();
}

static UnitMotions dashes, throws, knockUps, pulls;
static const ClearedBetweenBattles<&DashSystem::Clear> clearedDashes;
static const ClearedBetweenBattles<&ThrowSystem::Clear> clearedThrows;
static const ClearedBetweenBattles<&PullAbilities::ClearAll> clearedPulls;

bool UnitMotions::IsMoving(Unit unit) {
    return dashes.Has(unit) || throws.Has(unit) || knockUps.Has(unit) || pulls.Has(unit);
}

void DashSystem::Dash(Unit unit, const Routine& motion) { dashes.Start(unit, motion); }
void DashSystem::Stop(Unit unit) { dashes.Stop(unit); }
void DashSystem::Stop(const RoutineHandle& motion) { dashes.Stop(motion); }
void DashSystem::Clear() { dashes.Clear(); }

void ThrowSystem::Throw(Unit unit, const Routine& motion) {
    dashes.Stop(unit);
    throws.Start(unit, motion);
}
void ThrowSystem::StopPull(const RoutineHandle& motion) { throws.Stop(motion); }
void ThrowSystem::KnockUp(Unit unit, float seconds, float height) {
    knockUps.Add(unit, AbilityManager::IEKnockUp(&unit->Owner(), seconds, height));
}
void ThrowSystem::Clear() {
    throws.Clear();
    knockUps.Clear();
}

void PullAbilities::AddPulled(Unit unit, const Routine& motion, std::function<void()> replaced) {
    dashes.Stop(unit);
    pulls.Start(unit, motion, std::move(replaced));
}
void PullAbilities::StopPull(const RoutineHandle& motion) { pulls.Stop(motion); }
void PullAbilities::ClearAll() { pulls.Clear(); }

}  // namespace talvenor
