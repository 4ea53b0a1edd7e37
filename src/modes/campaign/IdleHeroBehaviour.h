#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "battle/targeting/BaseProjectile.h"
#include "battle/units/BaseController.h"

namespace talvenor {

class SimpleNavigation;
struct BattleHeroInfo;

/// A figure of the skirmish behind the menu. It walks up to the nearest of the other side and strikes it at
/// its own pace; a few blows fell an enemy, whatever they weigh, and heroes never fall. With nobody left it
/// goes back to where it belongs.
class IdleHeroBehaviour : public Component, public IIdleTarget {
public:
    using Figures = std::vector<Ref<IdleHeroBehaviour>>;

    /// Behind the menu nothing may disturb the battles' draws.
    static class Random& Luck();
    static inline bool IsSHoot = true;  // whether those who fight from afar shoot

    /// One that stands nowhere yet, and is on the side that its tag names.
    static Ref<IdleHeroBehaviour> Create(const BattleHeroInfo& hero, std::string_view tag);

    int idxFormation = 0;
    Vector3 holdPosition{0};  // where it stands when there is nobody to fight
    const Figures *refListTarget = nullptr, *listOwnSide = nullptr;  // whom it fights, and beside whom
    bool RunUpdate = true;                                           // it looks for a fight
    std::function<void(Vector3)> OnFell;                             // an enemy, at that place

    BaseCharacter& Character() const { return *Owner().Get<BaseCharacter>(); }
    CharacterAnimatorController* AnimController() const;
    bool IsDied() const { return Character().IsDied(); }

    /// At once, and facing the enemies.
    void PutOn(Vector3 place);
    /// Walks there in a hurry, whatever else goes on, and tells when it has come.
    void MoveToPosition(Vector3 place, float timeDelay, std::function<void()> OnCompleted);
    /// One blow.
    void OnTakeDamage(int damage, bool isCritical) override;

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void SetUp(const std::shared_ptr<CharacterData>& data);
    void DoUpdate(float step);
    bool HasArrived();
    void KeepDistance(float step);
    Ref<IdleHeroBehaviour> FindNearestTarget() const;
    bool IsTargetInRange() const;
    void GoHome();
    void GoTo(Vector3 place, float speed, float clipSpeed);
    void Stand();
    void DoAttackTarget();
    void DoNormalAttack();
    void Strike();
    void DoShootTargetNormalAtk();
    void ShowEffectMeleeAttack();
    void DoDead();

    Ref<IdleHeroBehaviour> target_;
    ProjectileData_ looks_;                             // of its attacks
    int currentHP_ = 0;                                 // the blows that it still takes
    double now_ = 0, attackPoint_ = 0, attackEnd_ = 0;  // seconds that it has lived
    Vector3 walksTo_{0};
    std::function<void()> arrived_;  // set while it walks where it was sent
    std::vector<Ref<BaseProjectile>> shots_;
};

}  // namespace talvenor
