#pragma once

#include <memory>
#include <string>

#include "battle/units/BaseCharacter.h"
#include "engine/core/Event.h"
#include "engine/math/Numbers.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Routine.h"

namespace talvenor {

class Animator;
class BaseNaviCharacter;
class BaseProjectile;
class BasicAttackAction;
class CharacterAnimatorController;
class CharacterMovement;
class ChessPrefabTransformInformation;
class GameManager;
class HPBarController;
class VFXOnRig;

/// How a unit's normal attack looks and flies.
struct ProjectileData_ {
    std::string projectileName;
    float Speed = 0;
    std::string hitFx;
    bool isHitRotate = false;  // the hit effect points from attacker to victim
};

/// Turns the state of a hero unit into behaviour on the board: holds its target, runs its normal attacks,
/// starts its skills, and plays its death, its victory and its looks.
///
/// The code is in two files: BaseController.cpp and BaseControllerAttack.cpp (the cycle of normal attacks).
class BaseController : public Component {
public:
    BaseController();
    ~BaseController() override;

    /// Sets the unit up for a battle. Without `data`, it uses the record of the last battle, or makes one for
    /// the unit's id.
    virtual void Init(const Ref<GameManager>& gameManager, const std::shared_ptr<CharacterData>& data);
    void ManualUpdate(float deltaTime);
    void Subcribe();
    void UnSubcribe();

    // --- Its parts; some are added when missing
    const Ref<BaseCharacter>& Character() {
        if (!character_) [[unlikely]]
            FindCharacter();
        return character_;
    }
    Ref<talvenor::CharacterMovement> CharacterMovement();
    Ref<CharacterAnimatorController> CharAnimator();
    Ref<talvenor::ChessPrefabTransformInformation> ChessPrefabTransformInformation();
    Ref<SceneObject> characterModel();
    Ref<HPBarController> hudController;
    /// Makes the unit a boss or another special kind, before Init.
    template <class T>
    T& AddCharacter() {
        T& character = Owner().GetOrAdd<T>();
        character_ = &character;
        return character;
    }

    bool IsPlayer() const;
    const Ref<IDamagedAble>& target() const { return target_; }
    virtual void SetTarget(const Ref<IDamagedAble>& target);
    int atkRange() { return TruncToInt(Character()->AttackRange()); }
    static constexpr const char* dummyHitFxName = "spine";

    void CastSkill();
    virtual void DoUseSkill();
    virtual void ForceIdle();
    virtual void GotStunned(float duration);
    virtual void Die();
    virtual void OnResurrect(const Ref<ICharacter>& unit, bool forceAnimIdle);
    void RemoveDeadTweenForIdle();
    void CreateHPManaBar();

    // --- Normal attacks (BaseControllerAttack.cpp)
    void UpdateAttackTime(float step);
    bool CanUpdateAttackTime() {
        const BaseCharacter& unit = *Character();
        return unit.IsAttacking && !unit.IsVictory && !IsAttackBlocked();
    }
    virtual void SetAttackState(bool isAttack);
    virtual void DoAnAttack();
    void DoBasicAttack(const BasicAttack& attack);
    void LaunchBasicAttack(const BasicAttack& attack);
    // `percentDamaged` and `manaReceive` are shares.
    virtual void DoShootTargetNormalAtk(const Ref<SceneObject>& from, float percentDamaged);
    void DoShoot(const Ref<IDamagedAble>& victim, const Ref<SceneObject>& from, float percentDamaged);
    void DoShootExtra(const Ref<SceneObject>& victim, Vector3 from, float percentDamaged, float manaReceive,
                      float percentCrit);
    /// Sends a projectile that carries a normal attack to its victim.
    Ref<BaseProjectile> Shoot(const Ref<IDamagedAble>& victim, const BasicAttack& attack, Vector3 from,
                              bool inSkin);
    Vector3 ShootPoint();
    bool AccuracyCalculate(BasicAttackData& attack);
    void MissedExecute(BasicAttackData& attack);
    void TakeMeleAttack(const BasicAttack& attack);
    void TakeDamagedFromProjectile(const BasicAttack& attack);
    void TakeDamgedBasicAttack_(BasicAttackData& attack);
    /// Takes a normal attack that a skill makes. It has no accuracy test, and advances no attack counters.
    void TakeBasicAttackNotIncreateCounter_(BasicAttackData& attack);
    void ShowEffectHit(const BasicAttackData& attack);
    void SetTrail(int index);

    std::shared_ptr<BasicAttackAction> AttackType_;  // melee, ranged, or what a hero puts in its place
    ProjectileData_ RangerTypeData_;
    std::string ProjectileTempChange;  // another name for the next projectile; extra shots don't use it up
    int IndexAnimAttackUsed = 1;       // 0 for a critical hit, or else 1 or 2
    Event<void(BaseController&, const BasicAttack&)> EmpoweredBasicttack_;  // if set, delivers the attack
    Event<void(BaseProjectile&)> ModifyProjectile;

protected:
    // Handlers of the unit's events.
    virtual void OnRealDead(const Ref<ICharacter>& unit);
    virtual void OnVictory();
    virtual void OnStartTaunted(float duration, const Ref<BaseCharacter>& taunter);
    virtual void OnEndTaunted();
    virtual void OnStartStun(float duration);
    void IntoStone();
    void EndStone();

private:
    void FindCharacter();
    /// Returns true if a state or its own skills keep the unit from attacking.
    bool IsAttackBlocked() {
        if (!attackBlockedStamp_.IsCurrent(character_->changeCounter)) UpdateAttackBlocked();
        return isAttackBlocked_;
    }
    void UpdateAttackBlocked();
    void GoOnWithAttack(float speed, float now, float step);
    void ShowAttackAgain();
    void TurnToTarget();
    Routine GoToHaven();
    Vector3 AheadAndAbove();

    Ref<BaseCharacter> character_;
    Ref<talvenor::CharacterMovement> movement_;
    Ref<CharacterAnimatorController> charAnimator_;
    Ref<talvenor::ChessPrefabTransformInformation> information_;
    Ref<IDamagedAble> target_;
    ChangeStamp attackBlockedStamp_;
    bool isAttackBlocked_ = false;  // as of `attackBlockedStamp_`
    bool isInterrupted_ = false;    // its attack may have paused, so its pose may have to be shown again
    Vector3 toTarget_{0};           // to the target; cached together with the rotation that faces it
    Quaternion facing_ = kNoRotation;
    ChangeStamp facingStamp_;
    RoutineHandle DeathTween;
    float timeSinceDied = 2;
    std::unique_ptr<VFXOnRig> Trail_;
    float NormalizeSpawnTrail = 0;
    bool IsTrailed = false;
};

}  // namespace talvenor
