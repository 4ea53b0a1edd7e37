// Nodes that make effects last longer. What a unit's own skills say of their durations goes through its
// modifiers; the changes and states that reach a unit are lengthened on their arrival.

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Random.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// All that reaches the own units lasts longer, and all that their skills do.
class ElderTreeBlessGiver : public ElderTreeNode, public IModifySoftCCTimer {
public:
    float TimeIncreaseDuration = 0;

    void OnStartBattlePhase() override {
        longer_.factor = longer_.normalizeTime = 1;
        longer_.flat = Seconds();
        for (Unit unit : OwnUnits()) {
            unit.As<BaseCharacter>()->AddModifier(this);
            unit->AddAnotherModifier(&longer_);
        }
    }
    void Modify(const Ref<Object>&, Unit, SoftToken& token) override { token->Prolong(Seconds()); }

private:
    float Seconds() const { return TimeIncreaseDuration * static_cast<float>(_Rank); }
    TimerNormalize longer_;
};

/// All that reaches the enemies lasts longer.
class ElderTreeSaboteur : public ElderTreeNode, public IModifySoftCCTimer, public IModifyCCTimer {
public:
    float TimeIncreaseDuration = 0;

    void OnStartBattlePhase() override {
        for (Unit enemy : Enemies()) {
            enemy.As<BaseCharacter>()->AddModifier(this);
            enemy->AddModifyCC(this);
        }
    }
    void Modify(const Ref<Object>&, Unit, SoftToken& token) override { token->Prolong(Seconds()); }
    void Modify(const Ref<Object>&, Unit, CCToken& token) override { token->IncreaseFlatTime(Seconds()); }

private:
    float Seconds() const { return TimeIncreaseDuration * static_cast<float>(_Rank); }
};

/// The own skills last longer, and now and then a buff that reaches the own units.
class ElderTreeStrengthenBlessing : public ElderTreeNode, public IModifySoftCCTimer {
public:
    float ChanceIncreaseTimer = 0;     // a share of 1
    float PercentTimerIncreament = 0;  // as well
    float CooldownPerUnit = 0;         // of whoever gave the buff

    void OnStartBattlePhase() override {
        longer_.factor = 1 + PercentTimerIncreament;
        longer_.normalizeTime = 1;
        for (Unit unit : OwnUnits()) {
            unit->AddAnotherModifier(&longer_);
            unit.As<BaseCharacter>()->AddModifier(this);
        }
    }
    void Modify(const Ref<Object>& source, Unit target, SoftToken& token) override {
        // What came from nobody counts as the unit's own.
        const Ref<Object> giver = source.GetIdentity() == kNobody ? Ref<Object>(target) : source;
        if (IsResting(giver) || !token->IsBuff() || Random::Battle().Float() >= ChanceIncreaseTimer) return;
        token->Prolong(token->TotalTime * PercentTimerIncreament);
        Rest(giver, CooldownPerUnit);
    }

private:
    TimerNormalize longer_;
};

DESCRIBE(ElderTreeBlessGiver, MEMBERS(TimeIncreaseDuration));
DESCRIBE(ElderTreeSaboteur, MEMBERS(TimeIncreaseDuration));
DESCRIBE(ElderTreeStrengthenBlessing, MEMBERS(ChanceIncreaseTimer, PercentTimerIncreament, CooldownPerUnit));

}  // namespace talvenor
