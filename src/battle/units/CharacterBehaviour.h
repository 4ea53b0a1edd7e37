#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class BaseAIBehavior;

/// Decides at short intervals what a unit does next: idle, use a skill, look for a target, attack, or walk.
/// The unit's AI knows what is possible, and does it.
class CharacterBehaviour final : public Component {
public:
    enum class BTState {
        Idle,
        Die,
        DoUseSkill,
        DoFindTarget,
        DoNormalAttack,
        DoFindAttackPointAndMove,
        MovingToAttackPoint
    };

    static constexpr float intervalNextUpdate = 0.05f;
    static constexpr float intervalNextUpdateOnIdle = 0.01f;
    static constexpr float intervalNextMove = 0.05f;
    BTState currentState = BTState::Idle;

    void OnCreated() override;
    void OnDestroyed() override;
    void DoUpdate();
    /// Restarts the unit's decisions, and puts it last in the order in which units decide.
    void BeginBattle();
    void OnResurrect();
    bool ForceAttack();

private:
    BaseAIBehavior* OwnerBaseAI();
    void Next(BTState state, int steps);
    void SwitchStateInBasicAttack(BaseAIBehavior& ai);
    void Idle(BaseAIBehavior& ai);
    void FindTarget(BaseAIBehavior& ai);
    void Attack(BaseAIBehavior& ai);
    void FindAttackPoint(BaseAIBehavior& ai);
    void Moving(BaseAIBehavior& ai);

    Ref<BaseAIBehavior> ai_;
};

}  // namespace talvenor
