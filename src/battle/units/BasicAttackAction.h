#pragma once

#include "battle/values/BasicAttackData.h"

namespace talvenor {

class BaseController;
class BaseProjectile;
class CCharacter;
using IDamagedAble = CCharacter;

/// How a normal attack reaches its victim. Some skills replace it.
class BasicAttackAction {
public:
    virtual ~BasicAttackAction() = default;
    virtual void DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) = 0;
};

class MeleeAttack : public BasicAttackAction {
public:
    void DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) override;
    static void Attack_(const Ref<BaseController>& victim, const BasicAttackData& attack);
};

class RangerAttack : public BasicAttackAction {
public:
    void DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) override;
    static Ref<BaseProjectile> Attack_(const Ref<BaseController>& attacker, const Ref<IDamagedAble>& victim,
                                       const BasicAttackData& attack, float percentDamaged,
                                       float manaReceive);
};

}  // namespace talvenor
