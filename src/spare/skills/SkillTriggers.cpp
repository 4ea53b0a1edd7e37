/*
 * Decides when skills start, by listening to events of the owner. Watch and Unwatch add and remove
 * the same handlers, the handlers note what happened and call Fire, and Decide holds the test that
 * must pass. Because Decide reads what the handlers noted, each handler stores its state before it
 * calls Fire. Some triggers also follow the Timer, and leave it again in Exit.
 */
#include "spare/skills/SkillTriggers.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"
#include "engine/math/Numbers.h"
#include "foundation/Timer.h"

namespace talvenor {
namespace KSkill {

// These events share one signature, so a single handler serves them all. Watch and Unwatch both
// loop over this list, which keeps their subscriptions matched when an event is added here.
static constexpr Event<void()> CCharacter::*kHardCC[] = {
    &CCharacter::OnStun,  &CCharacter::OnSleep,   &CCharacter::OnMesmerize,
    &CCharacter::OnRoot,  &CCharacter::OnHex,     &CCharacter::OnStone,
    &CCharacter::OnTaunt, &CCharacter::OnAirBone, &CCharacter::OnTerrify};

/// Returns the unit as a BaseCharacter, or null: only those have the events of walking and attacking.
static BaseCharacter* Hero(CCharacter& unit) { return dynamic_cast<BaseCharacter*>(&unit); }

void HardCCTrigger::Watch(CCharacter& owner) {
    for (const auto event : kHardCC) (owner.*event).Add<&HardCCTrigger::Check>(this);
}

void HardCCTrigger::Unwatch(CCharacter& owner) {
    for (const auto event : kHardCC) (owner.*event).Remove<&HardCCTrigger::Check>(this);
}

void HardCCTrigger::Init(Skill& skill) {
    Timer::Follow<&HardCCTrigger::DoUpdate>(this);
    // Starts with the cooldown already served, so the first crowd control can fire at once. Reset
    // sets the time to 0 instead, so after it the full CoolDown must pass.
    currentTime_ = CoolDown;
    SkillTrigger::Init(skill);
}

void HardCCTrigger::Exit(Skill& skill) {
    Timer::Leave<&HardCCTrigger::DoUpdate>(this);
    SkillTrigger::Exit(skill);
}

// Needs the cooldown served and a call from within Check. If IsAnotherSkillExecute is set, a
// running skill also makes it refuse.
bool HardCCTrigger::Decide(Skill& skill) {
    return currentTime_ >= CoolDown && isTrigged_ &&
           !(IsAnotherSkillExecute && skill.SkillController && skill.SkillController->IsExecute());
}

void HardCCTrigger::Reset() {
    currentTime_ = 0;
    isTrigged_ = false;
}

// The flag is up only during Fire, so a Decide at another moment refuses. A control that comes too
// early is not remembered: with CoolDown at 5 and 3 passed, it is lost, and the next one must come
// after 5.
void HardCCTrigger::Check() {
    isTrigged_ = true;
    Fire();
    isTrigged_ = false;
}

// A unit that is not a BaseCharacter is not watched, so this trigger gets no events from it.
void HasTargetTrigger::Watch(CCharacter& owner) {
    BaseCharacter* hero = Hero(owner);
    if (!hero) return;
    hero->OnEndMove.Add<&HasTargetTrigger::Fire>(this);
    hero->OnReachPointAttack.Add<&HasTargetTrigger::AfterHit>(this);
}

void HasTargetTrigger::Unwatch(CCharacter& owner) {
    BaseCharacter* hero = Hero(owner);
    if (!hero) return;
    hero->OnEndMove.Remove<&HasTargetTrigger::Fire>(this);
    hero->OnReachPointAttack.Remove<&HasTargetTrigger::AfterHit>(this);
}

// Searches anew from the owner's present position at each call; found_ only holds the result of
// the last search.
bool HasTargetTrigger::Decide(Skill& skill) {
    if (!Finder || !skill.owner) return false;
    Finder->Func(skill.owner, skill.owner->Position(), found_);
    return !found_.empty();
}

void HpSpecificTrigger::Watch(CCharacter& owner) { owner.OnHPChange.Add<&HpSpecificTrigger::Check>(this); }

void HpSpecificTrigger::Unwatch(CCharacter& owner) {
    owner.OnHPChange.Remove<&HpSpecificTrigger::Check>(this);
}

void HpSpecificTrigger::Init(Skill& skill) {
    SkillTrigger::Init(skill);
    // Gives Decide a real value to compare before the first change of HP arrives.
    if (skill.owner) HPAfter = TruncToInt(skill.owner->CurrentHp());
}

bool HpSpecificTrigger::Decide(Skill&) {
    // With Relative at Smaller and FlatHP at 500, a change to 400 passes and a change to 600 does
    // not.
    return KSkillHelper::Result(static_cast<float>(HPAfter), static_cast<float>(FlatHP), Relative);
}

void HpSpecificTrigger::Check(const Ref<ICharacter>&, int, int now) {
    HPAfter = now;
    Fire();
}

void TakeDameSkillTrigger::Watch(CCharacter& owner) {
    owner.OnTakeDameFromSkill.Add<&TakeDameSkillTrigger::Check>(this);
}

void TakeDameSkillTrigger::Unwatch(CCharacter& owner) {
    owner.OnTakeDameFromSkill.Remove<&TakeDameSkillTrigger::Check>(this);
}

void TakeDameSkillTrigger::Init(Skill& skill) {
    current_ = 0;
    SkillTrigger::Init(skill);
}

void TakeDameSkillTrigger::Exit(Skill& skill) {
    current_ = 0;
    SkillTrigger::Exit(skill);
}

// Agreeing uses up the count, so this is not a mere question. With Amount at 3, the third hit
// makes current_ 3, Decide returns true and sets it to 0, and a second call right after returns
// false.
bool TakeDameSkillTrigger::Decide(Skill&) {
    if (current_ < Amount) return false;
    current_ = 0;
    return true;
}

void TakeDameSkillTrigger::Check(const Ref<ICharacter>&, const Ref<ICharacter>&, DamagedHasVistior&) {
    ++current_;
    Fire();
}

void NormalAttackCompletedTrigger::Watch(CCharacter& owner) {
    // The handler is inherited from NormalAttackTrigger; only the event that feeds it differs.
    if (Hero(owner)) owner.OnCompletedNormalAttack.Add<&NormalAttackCompletedTrigger::CheckAttack>(this);
}

void NormalAttackCompletedTrigger::Unwatch(CCharacter& owner) {
    owner.OnCompletedNormalAttack.Remove<&NormalAttackCompletedTrigger::CheckAttack>(this);
}

void DeathTrigger::Watch(CCharacter& owner) { owner.OnRealDead.Add<&DeathTrigger::Check>(this); }

void DeathTrigger::Unwatch(CCharacter& owner) { owner.OnRealDead.Remove<&DeathTrigger::Check>(this); }

bool DeathTrigger::Decide(Skill& skill) { return skill.owner && skill.owner->IsDied(); }

void ResurrectionTrigger::Watch(CCharacter& owner) {
    owner.OnResurrect.Add<&ResurrectionTrigger::Check>(this);
}

void ResurrectionTrigger::Unwatch(CCharacter& owner) {
    owner.OnResurrect.Remove<&ResurrectionTrigger::Check>(this);
}

void ResurrectionTrigger::Init(Skill& skill) {
    IsResurrection = false;
    SkillTrigger::Init(skill);
}

void ResurrectionTrigger::Exit(Skill& skill) {
    IsResurrection = false;
    SkillTrigger::Exit(skill);
}

void ResurrectionTrigger::Check(const Ref<ICharacter>&) {
    // The flag goes up before Fire, so Decide refuses this call, and it stays up until the next
    // Init or Exit.
    IsResurrection = true;
    Fire();
}

}  // namespace KSkill

using namespace KSkill;

void TheFirstTrigger::Watch(CCharacter& owner) { owner.OnFuryChange.Add<&TheFirstTrigger::Check>(this); }

void TheFirstTrigger::Unwatch(CCharacter& owner) { owner.OnFuryChange.Remove<&TheFirstTrigger::Check>(this); }

void TheFirstTrigger::Init(Skill& skill) {
    // Must be set before the fury is filled below, since Check and Decide depend on it when
    // OnFuryChange is raised.
    isFirst_ = true;
    SkillTrigger::Init(skill);
    // Drops a Timer subscription that an earlier run may have left, so that Check can begin a new
    // one.
    StopRechecking();
    if (skill.owner) skill.owner->SetFury(static_cast<float>(skill.owner->MaxFury()));
}

bool TheFirstTrigger::Decide(Skill& skill) {
    // An exact comparison: fury just below the maximum does not count as full.
    return isFirst_ && skill.owner && skill.owner->Fury() == static_cast<float>(skill.owner->MaxFury());
}

void TheFirstTrigger::Exit(Skill& skill) {
    isFirst_ = false;
    StopRechecking();
    SkillTrigger::Exit(skill);
}

void TheFirstTrigger::Reset() { StopRechecking(); }

void TheFirstTrigger::Check() {
    if (!skill_) return;
    // When fury is full, Fire is repeated at each Timer tick, so a skill that could not start at
    // once gets further chances. The flag keeps later fury changes from following the Timer twice.
    // Init, Exit and Reset end the repetition.
    if (!isRechecking_ && Decide(*skill_)) {
        isRechecking_ = true;
        Timer::Follow<&TheFirstTrigger::Recheck>(this);
    }
    Fire();
}

void TheFirstTrigger::Recheck(float) { Fire(); }

void TheFirstTrigger::StopRechecking() {
    isRechecking_ = false;
    Timer::Leave<&TheFirstTrigger::Recheck>(this);
}

DESCRIBE(TheFirstTrigger, Extends<SkillTrigger>());

// Names the settings only; currentTime_ is running state, which Init sets.
DESCRIBE(HardCCTrigger, Extends<SkillTrigger>(), MEMBERS(IsAnotherSkillExecute, CoolDown));

DESCRIBE(HasTargetTrigger, Extends<SkillTrigger>(), MEMBERS(Finder));

DESCRIBE(HpSpecificTrigger, Extends<SkillTrigger>(), MEMBERS(Relative, FlatHP));

DESCRIBE(TakeDameSkillTrigger, Extends<SkillTrigger>(), MEMBERS(Amount));

DESCRIBE(NormalAttackCompletedTrigger, Extends<NormalAttackTrigger>());

DESCRIBE(DeathTrigger, Extends<SkillTrigger>());

DESCRIBE(ResurrectionTrigger, Extends<SkillTrigger>());

DESCRIBE(AnotherDeathTrigger, Extends<SkillTrigger>());

}  // namespace talvenor
