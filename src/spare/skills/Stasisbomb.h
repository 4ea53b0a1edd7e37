#pragma once

#include <vector>

#include "battle/skills/SkillTrigger.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Fires when the battle's countdown comes to certain seconds, at each of them once. While the unit uses
/// a skill, it waits.
class StasisbombTrigger : public SkillTrigger {
public:
    std::vector<int> TimerTrigger;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void Exit(Skill& skill) override;
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}
    void Reset() override { isWaiting_ = true; }

private:
    void WaitSkillCompleted(const std::shared_ptr<Skill>&);
    void DoUpdate(float);
    size_t currentIndex_ = 0;
    bool isWaiting_ = false;  // waits for the next time in `TimerTrigger`
};

/// Does nothing by itself.
class StasisbombAbility : public HeroAbility {};

}  // namespace talvenor
