#include "battle/units/BasicAttackAction.h"

#include "battle/units/BaseController.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

void MeleeAttack::DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) {
    if (target) Attack_(target->Owner().Get<BaseController>(), *attack);
}

void MeleeAttack::Attack_(const Ref<BaseController>& victim, const BasicAttackData& attack) {
    victim->TakeMeleAttack(BasicAttackCreater::Create(attack));
}

void RangerAttack::DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) {
    if (attack->attacker) Attack_(&attack->attacker->Controller(), target, *attack, 1, 1);
}

Ref<BaseProjectile> RangerAttack::Attack_(const Ref<BaseController>& attacker,
                                          const Ref<IDamagedAble>& victim, const BasicAttackData& attack,
                                          float percentDamaged, float manaReceive) {
    if (!victim || !attacker) return nullptr;
    BasicAttack copy = BasicAttackCreater::Create(attack);
    copy->ManaReceivePercent = manaReceive;
    copy->dmgDealt *= percentDamaged;
    return attacker->Shoot(victim, copy, attacker->ShootPoint(), /*inSkin=*/true);
}

}  // namespace talvenor
