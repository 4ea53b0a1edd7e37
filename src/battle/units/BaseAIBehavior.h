#pragma once

#include <string_view>
#include <vector>

#include "battle/units/AIController.h"
#include "battle/values/BattleNews.h"
#include "engine/core/Event.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

namespace talvenor {

class BaseCharacter;
class CCharacter;
class GameManager;
using IDamagedAble = CCharacter;

/// The battle AI of a unit. It answers what the unit may do, finds it a target and the next cell towards it;
/// in which order it is asked is the business of CharacterBehaviour.
class BaseAIBehavior final : public Component {
public:
    /// How a target is chosen; other codes than these mean the default. That goes by the cells that units
    /// have claimed, not by where their steps have taken them so far.
    enum TargetRule { kDefault = 0, kFarthest = 1, kNearestWhateverItTakes = 3, kLowestHP = 4, kNobody = 5 };

    bool Recheck = false;  // look for a target again at the next decision to attack
    /// Chooses in place of the rule, for this battle.
    Event<Ref<IDamagedAble>()> FindTarget;

    void Init(const Ref<GameManager>& gameManager);
    void Init();
    void OnCreated() override { Init(); }

    /// Whom a unit attacks; once that one has fallen, whom it will attack next. Skills aim at it.
    static Ref<IDamagedAble> AttackedBy(BaseCharacter& unit);
    const Ref<IDamagedAble>& target();
    void SetTarget(const Ref<IDamagedAble>& target);
    /// Sets the target without noting who attacks whom.
    void SwitchTarget(const Ref<IDamagedAble>& target);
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
    /// Strikes again when nothing has happened since it decided to attack that could change its mind. Answers
    /// whether it does.
    bool GoOnAttacking();
    void DoUseSkill();
    void ForceIdle();
    void OnDie();
    void OnResurrect();
    void DoFindTarget();
    Ref<IDamagedAble> DoFindTargetGameObject();
    /// Takes the unit one cell towards a place it can attack from; false when it has no reason or no way to.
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
    [[gnu::noinline]] void FindController();  // apart, so that Me() stays short
    bool LooksForPlayers();
    std::string_view TagOfTargets();
    bool StaysWithTarget();
    /// Its targets go by more than what BattleNews tells.
    bool ChoosesAnew() const {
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
    std::vector<Ref<BaseCharacter>> exceptions_;  // those it failed to reach
    std::vector<Ref<BaseCharacter>> candidates_;
    std::vector<Vector2Int> path_, probe_;
    AsOfNews decided_, decidedOnTarget_;  // to attack that, as long as it is in reach
    int decidedReach_ = 0;
    int rule_ = kDefault;
    bool triggerDied_ = false;
    bool isListening_ = false;
};

}  // namespace talvenor
