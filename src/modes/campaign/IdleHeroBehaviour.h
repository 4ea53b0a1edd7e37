#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "battle/targeting/BaseProjectile.h"
#include "battle/units/BaseController.h"

namespace talvenor {

class SimpleNavigation;
struct BattleHeroInfo;

/// A figure of the skirmish behind the menu. It walks up to the nearest opponent and strikes at its own
/// attack speed. An enemy falls after a few blows, whatever their damage; heroes never fall. With no opponent
/// left it returns to its place.
class IdleHeroBehaviour : public Component, public IIdleTarget {
public:
    using Figures = std::vector<Ref<IdleHeroBehaviour>>;

    static inline bool IsSHoot = true;  // whether ranged figures shoot

    /// Creates a figure on the side that `tag` names. Call PutOn to place it.
    static Ref<IdleHeroBehaviour> Create(const BattleHeroInfo& hero, std::string_view tag);

    int idxFormation = 0;
    Vector3 holdPosition{0};  // where it stands when there is nobody to fight
    const Figures *refListTarget = nullptr, *listOwnSide = nullptr;  // its opponents, and its own side
    bool RunUpdate = true;                                           // whether it looks for a fight
    std::function<void(Vector3)> OnFell;                             // an enemy fell, at the given place

    BaseCharacter& Character() const { return *Owner().Get<BaseCharacter>(); }
    CharacterAnimatorController* AnimController() const;
    bool IsDied() const { return Character().IsDied(); }

    /// Moves the figure to `place` at once.
    void PutOn(Vector3 place);
    /// Stops the figure, lets it run to `place` after `timeDelay` seconds, and calls `OnCompleted` when it
    /// arrives. It only fights again once RunUpdate is true.
    void MoveToPosition(Vector3 place, float timeDelay, std::function<void()> OnCompleted);
    /// Takes one blow, whatever the damage is.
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
    ProjectileData_ looks_;                              // of its attacks
    int currentHP_ = 0;                                  // the blows that an enemy still takes
    double now_ = 0, strikesAt_ = 0, attackEndsAt_ = 0;  // in seconds that it was active
    Vector3 destination_{0};
    std::function<void()> onArrived_;  // set while the figure runs for MoveToPosition
    std::vector<Ref<BaseProjectile>> shots_;
};

}  // namespace talvenor
