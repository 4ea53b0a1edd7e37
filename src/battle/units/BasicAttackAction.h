#pragma once

#include <functional>

#include "battle/values/BasicAttackData.h"

namespace talvenor {

class BaseController;
class BaseProjectile;
class CCharacter;
using IDamagedAble = CCharacter;

/// How a normal attack reaches its victim. Some heroes put a kind of their own in place for a while.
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

/// A melee attack that strikes harder and tells whom it struck.
class DorividaEmpowerAttack : public MeleeAttack {
public:
    float PercentDamaged = 0.5f;
    std::function<void(const Ref<IDamagedAble>&, const BasicAttack&)> CallBack_;

    void DoAttack(const Ref<IDamagedAble>& target, const BasicAttack& attack) override;
};

}  // namespace talvenor
