#include "heroes/abilities/Medusa.h"

#include "battle/skills/AbilityManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/BaseProjectile.h"
#include "battle/units/BaseController.h"
#include "foundation/Timer.h"

namespace talvenor {
using namespace KSkill;

DESCRIBE(NagaQueenAttackAction,
         MEMBERS(projectileActionConfig, updateInterval, attackDelay, offsetFromStart));

void NagaQueenAttackAction::Act(Caster caster, const Characters&, const Visitors&) {
    Reset();
    _Owner = caster.As<BaseCharacter>();
    if (!_Owner) return;
    isActive_ = true;
    if (HaveAllLanded()) {
        GiveBack(projectileAction_);
        projectileAction_ = CopyForBattle(Ref<DarkJavelinProjectile>(&projectileActionConfig));
    }
    currentInterval_ = 0;
    BaseController& controller = _Owner->Controller();
    oldProjectileName_ = std::exchange(controller.RangerTypeData_.projectileName, "MedusaProjectile");
    controller.ModifyProjectile.Add<&NagaQueenAttackAction::ModifyProjectile>(this);
    attacks_.AddOnce(this, _Owner);
    Timer::Leave<&NagaQueenAttackAction::UpdateProjectile>(this);
    Timer::Follow<&NagaQueenAttackAction::UpdateProjectile>(this);
}
/// Restores Medusa's normal shots. Javelins that are in flight, or wait for their delay, still hit.
void NagaQueenAttackAction::Reset() {
    attacks_.Clear(this);
    if (!std::exchange(isActive_, false) || !_Owner) return;
    BaseController& controller = _Owner->Controller();
    controller.ModifyProjectile.Remove<&NagaQueenAttackAction::ModifyProjectile>(this);
    controller.RangerTypeData_.projectileName = oldProjectileName_;
}
/// Makes the attack's normal projectile vanish at once, because a javelin replaces it.
void NagaQueenAttackAction::ModifyProjectile(BaseProjectile& projectile) { projectile.timeDestroy = 0; }

void NagaQueenAttackAction::OnNormalAttackWhenDo(const Ref<BaseCharacter>& attacker,
                                                 const Ref<BaseCharacter>& victim, BasicAttackData&) {
    ++waiting_;
    const Routine shot = DelayToFireProjectile(this, attacker, victim, attackDelay);
    AbilityManager::Instance().Run(shot);
}
Routine NagaQueenAttackAction::DelayToFireProjectile(Ref<NagaQueenAttackAction> self,
                                                     Ref<BaseCharacter> attacker, Ref<BaseCharacter> victim,
                                                     float delay) {
    const Routine wait = AbilityManager::WaitFor(delay);
    co_await wait;
    if (!self) co_return;
    --self->waiting_;
    if (!self->projectileAction_ || !attacker || !victim || victim->IsDied()) co_return;
    self->projectileAction_->SetOffsetFromStart(self->offsetFromStart);
    const Characters only{victim};
    self->projectileAction_->Act(attacker, only, {});
}
void NagaQueenAttackAction::UpdateProjectile(float deltaTime) {
    currentInterval_ += deltaTime;
    if (currentInterval_ <= updateInterval) return;
    const float passed = std::exchange(currentInterval_, 0.0f);
    if (projectileAction_) projectileAction_->DoUpdate(_Owner, {}, passed, {});
    if (!isActive_ && HaveAllLanded()) Timer::Leave<&NagaQueenAttackAction::UpdateProjectile>(this);
}
bool NagaQueenAttackAction::HaveAllLanded() const {
    return waiting_ == 0 &&
           (!projectileAction_ || projectileAction_->Kind().IsCompletedWhenAllProjectileHit());
}

}  // namespace talvenor
