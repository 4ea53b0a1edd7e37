/*
 * Fires a skill at chosen values of the battle's countdown. DoUpdate tries at each Timer tick,
 * Decide compares the countdown with the current entry of TimerTrigger, and the use of the skill
 * moves on to the next entry. After a use it stays quiet until Reset sets isWaiting_ again.
 */
#include "spare/skills/Stasisbomb.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Skill.h"
#include "battle/skills/SkillController.h"
#include "foundation/Timer.h"

namespace talvenor {

DESCRIBE(StasisbombTrigger, Extends<SkillTrigger>(), MEMBERS(TimerTrigger));
DESCRIBE(StasisbombAbility);

void StasisbombTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    currentIndex_ = 0;
    isWaiting_ = true;
    // The countdown falls, so the largest value comes first: {10, 60, 30} becomes {60, 30, 10}.
    std::ranges::sort(TimerTrigger, std::greater());
    // Removing before adding keeps a repeated Init from subscribing twice.
    skill.OnUseSkill.Remove<&StasisbombTrigger::WaitSkillCompleted>(this);
    skill.OnUseSkill.Add<&StasisbombTrigger::WaitSkillCompleted>(this);
    Timer::Leave<&StasisbombTrigger::DoUpdate>(this);
    Timer::Follow<&StasisbombTrigger::DoUpdate>(this);
}

void StasisbombTrigger::Exit(Skill& skill) {
    Timer::Leave<&StasisbombTrigger::DoUpdate>(this);
    skill.OnUseSkill.Remove<&StasisbombTrigger::WaitSkillCompleted>(this);
    SkillTrigger::Exit(skill);
}

void StasisbombTrigger::DoUpdate(float) {
    if (isWaiting_ && currentIndex_ < TimerTrigger.size()) Fire();
}

bool StasisbombTrigger::Decide(Skill& skill) {
    if (currentIndex_ >= TimerTrigger.size() || !GameManager::instance) return false;
    // Less than counts too, so a time passed while a skill was running still fires afterwards.
    return GameManager::instance->intCountdown <= TimerTrigger[currentIndex_] && skill.SkillController &&
           !skill.SkillController->IsExecute();
}

void StasisbombTrigger::WaitSkillCompleted(const std::shared_ptr<Skill>&) {
    ++currentIndex_;
    isWaiting_ = false;
}

}  // namespace talvenor
