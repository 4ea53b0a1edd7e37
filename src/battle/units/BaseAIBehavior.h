#pragma once

#include <string_view>
#include <vector>

#include "battle/units/AIController.h"
#include "battle/values/ChangeCounter.h"
#include "engine/core/Event.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class BaseCharacter;
class CCharacter;
class GameManager;
using IDamagedAble = CCharacter;

/// The battle AI of a unit. It answers what the unit may do, and finds its target and the next cell towards
/// it. CharacterBehaviour asks these questions, and decides by them what the unit does.
class BaseAIBehavior final : public Component {
public:
    /// How a target is chosen. All other numbers mean the default, which is mostly the nearest unit.
    enum TargetRule { kDefault = 0, kFarthest = 1, kNearestWhateverItTakes = 3, kLowestHP = 4, kNobody = 5 };

    bool Recheck = false;  // look for a target again at the next decision to attack
    /// Replaces the target rule if it has a handler.
    Event<Ref<IDamagedAble>()> FindTarget;

    void Init(const Ref<GameManager>& gameManager);
    void Init();
    void OnCreated() override { Init(); }

    /// Returns the target of a unit's normal attacks. During a fight, looks for another one if the target has
    /// died.
    static Ref<IDamagedAble> AttackedBy(BaseCharacter& unit);
    const Ref<IDamagedAble>& target();
    void SetTarget(const Ref<IDamagedAble>& target);
    /// Sets the target of a unit that may have no AI, or may be the target itself. Then nothing changes.
    static void SetTarget(const CCharacter& unit, const Ref<IDamagedAble>& target);
    void SwitchFindTargetBehaviour(int rule) { rule_ = rule; }

    bool IsInBattle();
    bool isDied();
    bool IsTargetable();
    bool IsTargetInRange();
    bool CanDoNormalAttack();
    bool IsAbilityReadyToCast();
    bool CanUseSkill();
    bool CanMove();
    bool CanFindTarget();
    bool CheckMoveFinished();
    bool isPathAvaiable() const { return !path_.empty(); }

    void ClearAttackInputQueue();
    void DoNormalAttack();
    /// Returns false if the unit has to decide anew what it does. Otherwise goes on attacking.
    bool GoOnAttacking();
    void DoUseSkill();
    void ForceIdle();
    void OnDie();
    void OnResurrect();
    void DoFindTarget();
    Ref<IDamagedAble> DoFindTargetGameObject();
    /// Moves the unit one cell towards a place from which it can attack, if there is a way. Returns false if
    /// the unit can't move or needn't.
    bool DoFindAttackPoint();

    Ref<IDamagedAble> FindNearestTargetCanAttack();
    void AddNewException();
    void ClearExceptionTargetCantBeAttack() { exceptions_.clear(); }

    BaseCharacter& Me() { return *Controller().Character(); }

private:
    AIController& Controller() {
        if (!controller_) [[unlikely]]
            FindController();
        return *controller_;
    }
    [[gnu::noinline]] void FindController();  // separate, so that Me() stays short
    bool TargetsPlayerSide();
    std::string_view TagOfTargets();
    bool IsTargetInReach();
    /// Returns true if the choice of a target can't be cached, because it depends on more than ChangeCounter
    /// counts.
    bool MustRechooseTarget() const {
        return rule_ == kFarthest || rule_ == kNearestWhateverItTakes || rule_ == kLowestHP || FindTarget;
    }
    Ref<IDamagedAble> FindNearestTargetDontCareAnythingElse();
    Ref<IDamagedAble> FindFarthest();
    Ref<IDamagedAble> FindLowestHP();
    bool IsReachable(BaseCharacter& candidate);
    void OnBattlePhase() { Init(); }
    void FindAttackPointNearestMe(Vector2Int me, Vector2Int target);

    Ref<talvenor::GameManager> gameManager_;
    Ref<AIController> controller_;
    Ref<AIController> targetController_;
    std::vector<Ref<BaseCharacter>> exceptions_;  // targets that it failed to reach
    std::vector<Ref<BaseCharacter>> candidates_;
    std::vector<Vector2Int> path_, probe_;
    ChangeStamp decided_, decidedOnTarget_;  // when it decided to attack a target in reach
    int decidedReach_ = 0;
    int rule_ = kDefault;
    bool triggerDied_ = false;
    bool isListening_ = false;
};

}  // namespace talvenor
