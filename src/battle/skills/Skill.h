#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"

namespace talvenor {

class AbilityController;
class BaseAbility;
class CBehaviour;
class CCharacter;
class CharacterAnimatorController;
class DataSkill;
class SkillController;
class SkillTrigger;
using ICharacter = CCharacter;

/// One skill of one unit at one level. Its triggers ask for a use, and its ability does the work. Active
/// skills have phases (ActiveSkill).
class Skill : public Object, public std::enable_shared_from_this<Skill> {
public:
    std::string AbilityName;
    int SkillIndex = 0;
    std::string CameraShakeWhenInit, CameraWhenLaunchAbility;
    Ref<talvenor::SkillController> SkillController;
    Ref<CCharacter> owner;
    Ref<BaseAbility> ability;  // an asset, not the copy that runs
    bool IsMultiAbility = false;
    Ref<AbilityController> AbilityController_;  // runs the ability
    Ref<CharacterAnimatorController> CAnimator;
    CBehaviour* currentBehaviour = nullptr;   // the phase in progress: one of the skill's own
    std::vector<Ref<SkillTrigger>> Triggers;  // this battle's copies, chained head to tail
    bool IsInterup = false;
    int NumberOfUses = -1;
    int amountCurrent = 0;

    Event<void(const std::shared_ptr<Skill>&)> OnUseSkill;
    Event<void(const Ref<ICharacter>&, const std::shared_ptr<Skill>&)> OnCompleted;

    virtual void InitDataSkill(DataSkill& data, int level) = 0;
    virtual void Init();
    void InitTrigger();
    void RequestUseSkill() { RequestUseSkill(SkillController); }
    virtual void RequestUseSkill(const Ref<talvenor::SkillController>& controller);
    void UseSkill();
    virtual void DoUseSkill();
    void TransitionToBehaviour(CBehaviour* next);
    void DoUpdate(float deltaTime);
    virtual void Interrupt() {}
    virtual void SkillComplete();
    virtual void DoReset();
    virtual void Exit();
    virtual void SwitchCaster(const Ref<CCharacter>& caster);

    bool IsCompleted() const { return isCompleted_; }
    bool IsHasNumberOfUses() const { return NumberOfUses != amountCurrent; }

protected:
    /// Reads what all kinds of skills take from the designer's record.
    void ReadCommon(DataSkill& data, int level, const std::string& abilityName);

    void SetCompleted(bool isCompleted);

    std::vector<Ref<SkillTrigger>> triggerTemplates_;

private:
    bool isCompleted_ = false;
};

}  // namespace talvenor
