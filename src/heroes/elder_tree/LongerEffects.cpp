// Nodes that make effects last longer. Modifiers of a unit prolong the durations that its own skills set.
// Stat changes and states are prolonged when a unit gets them.

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Random.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// Prolongs all stat changes of its own units, and the durations that their skills set.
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

/// Prolongs all stat changes and states of enemies.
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

/// Prolongs the durations that its units' skills set, and sometimes a buff that one of its units gets.
class ElderTreeStrengthenBlessing : public ElderTreeNode, public IModifySoftCCTimer {
public:
    float ChanceIncreaseTimer = 0;     // the chance for a buff: 0.2 is 20%
    float PercentTimerIncreament = 0;  // by how much: 0.2 is 20%
    float CooldownPerUnit = 0;         // seconds, for each source of buffs

    void OnStartBattlePhase() override {
        longer_.factor = 1 + PercentTimerIncreament;
        longer_.normalizeTime = 1;
        for (Unit unit : OwnUnits()) {
            unit->AddAnotherModifier(&longer_);
            unit.As<BaseCharacter>()->AddModifier(this);
        }
    }
    void Modify(const Ref<Object>& source, Unit target, SoftToken& token) override {
        // A buff without a source counts as the unit's own.
        const Ref<Object> giver = source.GetIdentity() == kNobody ? Ref<Object>(target) : source;
        if (IsResting(giver) || !token->IsBuff() || !Random::Battle().Chance(100 * ChanceIncreaseTimer))
            return;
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
