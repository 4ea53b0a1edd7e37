#pragma once

#include <deque>
#include <memory>
#include <typeinfo>
#include <vector>

#include "battle/skills/Action.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace talvenor {

class DataSkill;
class Skill;

/// The skills of one unit in one battle. Active skills that ask to be used wait in a queue, and one runs at a
/// time. Passive skills start at once.
class SkillController : public Component {
public:
    std::vector<std::shared_ptr<Skill>> AllSkills;
    std::shared_ptr<Skill> CurrentSkill;  // the active skill in use, or the last one
    Ref<CCharacter> owner;
    std::vector<Ref<KSkill::Action>> ActionsFromAnotherSkill;  // run on units that an ability reports as hit

    Event<void(SkillController&, const std::shared_ptr<Skill>&)> OnAddNew;
    Event<void(const std::shared_ptr<Skill>&)> OnSkillUsed;
    Event<void(const Ref<IAbilityExecuter>&, const Characters&)> OnAnotherAbility;

    void Init();
    void AddNewSkill(const std::shared_ptr<Skill>& skill);
    void ReceiveRequestUseSkill(const std::shared_ptr<Skill>& skill);
    /// Starts the next skill of the queue. The caller checks whether another one is running.
    void FindNext();
    void UseSkill(const std::shared_ptr<Skill>& skill);

    /// For tests: a skill that the unit uses at once, even if it isn't one of its own.
    Ref<DataSkill> forTest;
    int LevelForTest = 1;
    void UseSkillForTest();

    bool IsExecute() const;
    bool IsCanUse() const { return !IsExecute() && IsNotEmpty(); }
    bool IsNotEmpty() const { return !queue_.empty(); }
    bool IsDoneAllSkill() const { return !IsExecute() && queue_.empty(); }
    int AmountSkillInQueue() const { return static_cast<int>(queue_.size()); }
    void EndCurrentSKill();
    /// Lets the unit's AI decide anew, because the answers above may have changed.
    void InvalidateDecisions();

    std::shared_ptr<Skill> FindUltimateSkill() const;
    std::shared_ptr<Skill> FindPassiveSkill() const;
    /// Returns the skill whose ability is of exactly this class.
    std::shared_ptr<Skill> FindSkillBasedOnAbility(const std::type_info& abilityClass) const;

    void SwitchOwner(const Ref<CCharacter>& newOwner);
    void DoAbilityFromAnotherAbilityHit(const Ref<IAbilityExecuter>& caster, const Characters& targets,
                                        const Visitors& extra);

private:
    std::deque<std::shared_ptr<Skill>> queue_;
};

}  // namespace talvenor
