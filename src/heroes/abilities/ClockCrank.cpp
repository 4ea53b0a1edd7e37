#include "heroes/abilities/ClockCrank.h"

#include "battle/GameManager.h"
#include "battle/actions/UnitMotions.h"
#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BaseController.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(ClockCrankAbility1, MEMBERS(createShieldConfig));
DESCRIBE(ClockCrankUltimateAbility, Extends<PullAbility>(),
         MEMBERS(Damaged, Around, Effect, CameraShakeHandLanch, CameraShakePulled));

void ClockCrankAbility1::Initialize(AbilityController& controller) {
    if (!Owner_ || !createShieldConfig) return Completed();
    shield_ = CopyForBattle(createShieldConfig);
    shield_->Start(Owner_, {Owner_}, controller.GetAllModifier());
    OnShieldCreated(shield_);
}
void ClockCrankAbility1::DoUpdate(AbilityController& controller, float deltaTime) {
    if (isCompleted_) return;
    if (Owner_ && shield_) shield_->DoUpdate(Owner_, {Owner_}, deltaTime, controller.GetAllModifier());
    if (shield_ && shield_->IsCompleted) Completed();
}
void ClockCrankAbility1::Exit(AbilityController&) {
    if (!shield_) return;
    shield_->Reset();
    GiveBack(std::exchange(shield_, nullptr));
}

void ClockCrankUltimateAbility::Initialize(AbilityController& controller) {
    pull_ = {};
    PullAbility::Initialize(controller);
    if (Target) Shaker::Shake(CameraShakeHandLanch);
}
void ClockCrankUltimateAbility::DoUpdate(AbilityController& controller, float deltaTime) {
    if (State == HookState::Fly && Owner_ && Owner_->IsHexed()) return Completed();
    PullAbility::DoUpdate(controller, deltaTime);
}

bool ClockCrankUltimateAbility::Reached() {
    constexpr float kHeight = 1;
    ViewUltimate::Add(Owner_, Ref<IAbilityTag>(this), Target);
    const bool isPulled = !Target->IsCantChangedPosition() && !Target->IsImmuned();
    if (isPulled) {
        const Vector2Int cell = Board().EmptySquareNearestPoint(Owner_->GridPoint());
        const Vector3 place = Displacement::Begin(Target, cell == BoardGeometryHexagon::EMPTY_GRID
                                                              ? Target->Position()
                                                              : BoardGeometryHexagon::KPointFromGrid(cell));
        Target->DoStun(MakePooled<CCValueTimer>(Duration), Target);
        const Routine leap = Displacement::Leap(Target, place, kHeight, Duration, Owner_->Position());
        pull_ = leap;
        PullAbilities::AddPulled(Target, leap, [self = Ref(this)] {
            if (self) self->Completed();
        });
    }
    if (Damaged) Damaged->Act(Owner_, {Target}, Controller_->GetAllModifier());
    if (Effect) Effect->Act(Owner_, {Owner_}, Controller_->GetAllModifier());
    firstBlow_.AddOnce(this, Owner_);
    isKnockUp = true;
    return isPulled;
}
bool ClockCrankUltimateAbility::IsPulling() const { return pull_.IsRunning(); }

void ClockCrankUltimateAbility::Pulled() {
    // If the enemy has died on the way, his allies keep their own targets.
    const Characters near = Target->IsTargetable() ? Find(Around) : Characters();
    for (const Ref<ICharacter>& unit : near)
        if (const Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
            hero && hero->IdTeam() == Owner_->IdTeam())
            BaseAIBehavior::SetTarget(*hero, Target);
    Shaker::Shake(CameraShakePulled);
    Completed();
}

void ClockCrankUltimateAbility::OnNormalAttackWhenHit(const Ref<BaseCharacter>& attacker,
                                                      const Ref<BaseCharacter>& victim, BasicAttackData&) {
    firstBlow_.Clear(this);
    if (isKnockUp) OnKnockUpAttack(attacker, victim);
    isKnockUp = false;
}

void ClockCrankUltimateAbility::Exit(AbilityController& controller) {
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
    PullAbility::Exit(controller);
}

}  // namespace talvenor
