#pragma once

#include <optional>
#include <string>
#include <vector>

#include "battle/skills/Action.h"
#include "battle/targeting/Trajectory.h"
#include "battle/values/BasicAttackData.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

class BaseCharacter;

/// A figure of the idle scene, which normal attacks hit outside a fight.
class IIdleTarget {
public:
    virtual ~IIdleTarget() = default;
    virtual void OnTakeDamage(int damage, bool isCritical) = 0;
};

/// A projectile that carries a normal attack to its victim.
class BaseProjectile : public Component {
public:
    BasicAttack hitInfo;
    float timeDestroy = 1;  // seconds until it gives up following its target
    float speed = 1;
    Ref<BaseCharacter> selfCharacter, targetCharacter;

    virtual void Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& target);
    void OnCreated() override { originalSpeed = speed; }
    void OnDisabled() override;

protected:
    virtual void DoUpdate(float step);
    virtual void UpdateMovement(float step);
    virtual void WhenHit();
    /// Hands an attack to a victim or, outside a fight, to a figure of the idle scene.
    void SendMessagesAttackInfo(const Ref<SceneObject>& victim, const BasicAttack& attack);
    void DoDestroy();

    Ref<SceneObject> owner, target;
    float curTimeDestroy = 0;  // how long it has followed its target

private:
    float originalSpeed = 1;
};

/// Flies at the victim's middle without turning.
class StraightProjectile : public BaseProjectile {
protected:
    void UpdateMovement(float step) override;
};

/// Flies in an arc to where its victim stood.
class CatapultProjectile : public BaseProjectile {
public:
    std::string EffectArea;
    int Height = 5;

    void Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& target) override;

protected:
    void DoUpdate(float step) override;

private:
    std::optional<ParabolTrajectory> trajectory;
};

/// A bolt that flies straight and far. It hits its victim or, if it is piercing, the enemies on its way.
class BallistaProjectile : public BaseProjectile {
public:
    float DistanceConstant = 30;
    float Radius_ = 1;
    bool IsDestroyWhenHit = true;  // false: it pierces

    void Init(const Ref<SceneObject>& launcher, const Ref<SceneObject>& target) override;

protected:
    void DoUpdate(float step) override;

private:
    bool Touches(BaseCharacter& unit) const;
    void Pierce();
    std::optional<LinearTrajectory> trajactory;
    std::vector<Ref<BaseCharacter>> except;
    int IdTeam = 0;
};

/// Gives its targets' normal attacks another projectile. If that is a bolt, it pierces, and only the next
/// attack of each target gets it.
class ModifyBaseProjectile : public KSkill::Action {
public:
    std::string ProjectileNew;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void ChangeName(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>&, BasicAttackData&);
    void ModifyProjectile(BaseProjectile& projectile);
    void Release(const Ref<ICharacter>& unit);
    Characters targetsCaching;
};

}  // namespace talvenor
