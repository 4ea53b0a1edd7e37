/*
 * Advances the timed phases of a skill: Enter resets the phase and shows its effects, DoUpdate
 * counts time and acts whenever an interval has passed, and Completed raises DoExit, on which the
 * skill moves on. Acting means different things: a perform starts the ability, while a cast only
 * hands the controller the factors for its strength, so the cast has to act first. Force is the
 * early way out, which acts at once with the progress reached so far.
 */
#include "battle/skills/CBehaviour.h"

#include <algorithm>
#include <cmath>

#include "assets/audio/SfxManager.h"
#include "battle/presentation/CharacterCustomEffectSettings.h"
#include "battle/presentation/MissingNames.h"
#include "battle/presentation/Shaker.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/skills/Interrupt.h"
#include "battle/skills/Skill.h"
#include "battle/units/BossCharacter.h"
#include "model/config/ConfigEffectSkill.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {
namespace {

template <class T>
void MakeOwnCopy(std::shared_ptr<T>& part) {
    // Copies as a T, so an object of a class derived from T would lose its extra part. Null stays
    // null.
    if (part) part = std::make_shared<T>(*part);
}

int SkinOf(const Ref<CCharacter>& unit) {
    Ref<BaseCharacter> hero = unit.As<BaseCharacter>();
    return hero ? hero->skinId : 0;
}

}  // namespace

// The copy constructor of a phase copies only the pointers to these parts. Until this has run, the
// new phase shares them with the original, so a new part held by pointer may need a line here too.
void CBehaviour::CopyParts() {
    for (Ref<Interrupt>& interrupt : Interupts) interrupt = CopyForBattle(interrupt);
    LookAt = CopyForBattle(LookAt);
    MakeOwnCopy(VFXOnCaster);
    MakeOwnCopy(VFXAtCaster);
    MakeOwnCopy(VFXWhenAction);
    MakeOwnCopy(customVfxOnCaster);
}

// Time runs on past TotalTime before a phase completes, hence the clamp. After 0.5 of 2 seconds
// the result is 0.25; a phase without length gives 0 instead of dividing by zero.
float CBehaviour::Progress() const {
    return TotalTime == 0 ? 0 : std::clamp(currentOverTime / TotalTime, 0.0f, 1.0f);
}

void CBehaviour::Enter(Skill& skill) {
    // Has to come first: it clears the counters of the last run and turns off its effects, and
    // would turn off the new ones if it came after them.
    Reset();
    for (const Ref<Interrupt>& interrupt : Interupts)
        if (interrupt) interrupt->Init(skill);
    if (skill.owner) {
        int skin = SkinOf(skill.owner);
        SpawnAt(VFXAtCaster, skill.owner->Position(), skin);
        SpawnOn(VFXOnCaster, skill.owner, false, skin);
        if (customVfxOnCaster) customVfxOnCaster->InitChange(skill.owner->GetTransform());
        for (const auto& effect : VfxOnMarkerStartCaster)
            effect->SpawnBasedOnDummy(skill.owner->GetTransform());
    }
    DoEnter();
}

// Fills the list that CBehaviour::Enter spawns from, so the derived phases call it before the base
// Enter. The lookup is done once per phase, even if it finds nothing, and later calls keep the
// first duration.
void CBehaviour::ShowMarkers(Skill& skill, std::string_view usage, float duration) {
    if (triedFetch_ || PlatformUtils::IsHeadless()) return;
    triedFetch_ = true;
    for (const ConfigEffectSkillRecord* record :
         GameConfigManager::configEffectSkill->GetConfigsByUsage(skill.AbilityName + std::string(usage)))
        VfxOnMarkerStartCaster.push_back(
            std::make_shared<VfxOnMarker>(duration, record->PrefabName, record->DummyName, record->IsLocal));
    // Only the ultimates of heroes need such effects.
    if (VfxOnMarkerStartCaster.empty() && dynamic_cast<const UltimateSkill*>(&skill) &&
        !skill.owner.As<BossCharacter>())
        WarnOfMissing(skill.AbilityName + std::string(usage));
}

// With an interval of 0.5, the first act is due at 0.5 seconds and the second at 1.0, as the
// elapsed intervals must exceed the acts done. An act that comes late doesn't shift the next ones.
// An interval of 0 is due at every step. The second condition grants one step beyond TotalTime, so
// that an act due right at the end isn't lost.
bool CBehaviour::IsActDue(float deltaTime) const {
    bool reached = interval <= 0 || std::floor(currentOverTime / interval) >= static_cast<float>(amount + 1);
    return reached && currentOverTime - TotalTime <= deltaTime;
}

void CBehaviour::TurnTo(AbilityController& controller, Vector3 place, float share) {
    if (!controller.owner) return;
    Transform& transform = controller.owner->GetTransform();
    Vector3 way = place - transform.Position();
    // Ignoring height keeps the unit upright.
    way.y = 0;
    float length = Length(way);
    // Without a direction, when the place is the unit's own or not finite, the rotation stays as
    // it is.
    if (length > 1e-6f && std::isfinite(length * length))
        transform.SetRotation(Slerp(transform.Rotation(), LookRotation(way), share));
}

void CBehaviour::DoUpdate(AbilityController& controller, float deltaTime) {
    if (IsCompleted) return;
    if (ActsAtOnce()) {
        DoAbility(controller);
        return Completed();
    }
    if (IsActDue(deltaTime)) DoAbility(controller);
    currentOverTime += deltaTime;
    if (LookAt) TurnTo(controller, LookAt->Func(controller.Caster()), 0.1f);
    // With TotalTime 1 and steps of 0.25, the phase ends when its time reaches 1.5, not 1.25. The
    // step that begins at 1.0 can thus still act.
    if (currentOverTime - TotalTime > deltaTime) Completed();
}

void CBehaviour::DoAbility(AbilityController& controller) {
    ++amount;
    if (controller.owner) {
        if (SFXWhenPerform.empty())
            SFXWhenPerform = controller.owner.As<BossCharacter>() ? "SFX_Boss_{0}_Ultimate_Perform"
                                                                  : "SFX_Hero_{0}_Ultimate_Perform";
        SfxManager::Play3D_UltimatePerformSkill(SFXWhenPerform, controller.owner->Id(),
                                                controller.owner->Position(), 2);
        SpawnOn(VFXWhenAction, controller.owner, true);
    }
    controller.StartAbility();
}

void CBehaviour::Completed() {
    // Set before the exit handlers run, since they may already start another phase.
    IsCompleted = true;
    Exit();
}

// Doesn't call Completed, so DoExit is not raised here. DoAbility is virtual: a cast only sets its
// factors, a perform launches the ability.
void CBehaviour::Force(AbilityController& controller) {
    DoAbility(controller);
    IsCompleted = true;
    DoInterrupt();
}

void CBehaviour::Reset() {
    currentOverTime = 0;
    amount = 0;
    IsCompleted = false;
    TurnOffVFX();
}

void CBehaviour::TurnOffVFX() {
    if (customVfxOnCaster) customVfxOnCaster->ForceStopAll();
    TurnOff(VFXOnCaster, VFXWhenAction, VFXAtCaster);
    for (const auto& effect : VfxOnMarkerStartCaster) TurnOff(effect);
}

std::shared_ptr<CastSkill> CastSkill::DeepCopy() const {
    auto copy = std::make_shared<CastSkill>(*this);
    copy->CopyParts();
    return copy;
}

void CastSkill::Enter(Skill& skill) {
    constexpr float kSeconds = 1;  // the sparks outlast a short wind-up
    ShowMarkers(skill, ".Cast.Target.Start", kSeconds);
    CBehaviour::Enter(skill);
    if (skill.owner)
        SfxManager::Play3D_UltimateCastSkill(skill.owner->Id(), skill.owner->Position(), TotalTime);
}

/// Doesn't launch the ability, but sets how strong it will be.
void CastSkill::DoAbility(AbilityController& controller) {
    normalize.normalizeTime = cc.normalizeTime = Progress();
    const auto isSame = [](const ExtraNormalize& a, const ExtraNormalize& b) {
        return a.factor == b.factor && a.flat == b.flat && a.normalizeTime == b.normalizeTime;
    };
    // Equal casts share an entry, so the list grows only with new strengths: two casts of full
    // progress need one, and a cast cut short at 0.25 adds another. A deque keeps its elements in
    // place when one is added at the end, so pointers given out earlier stay valid.
    auto given = std::ranges::find_if(given_, [&](const Factors& factors) {
        return isSame(factors.damage, normalize) && isSame(factors.control, cc);
    });
    if (given == given_.end()) given = given_.insert(given, {normalize, cc});
    // Replaces only the two factors of an earlier cast. Modifiers that signatures have added stay.
    std::erase_if(controller.dameModifyerByCasting, [&](const Ref<IVisitor>& modifier) {
        return std::ranges::any_of(given_, [&](Factors& factors) {
            return modifier == Ref<IVisitor>(&factors.damage) || modifier == Ref<IVisitor>(&factors.control);
        });
    });
    controller.AddModifier(&given->damage);
    controller.AddModifier(&given->control);
}

// Besides the parts, the copy drops the unit, the act count and the found aim, so it starts as if
// never used.
std::shared_ptr<PerformSkill> PerformSkill::DeepCopy() const {
    auto copy = std::make_shared<PerformSkill>(*this);
    copy->CopyParts();
    copy->onCharacter = nullptr;
    copy->amount = 0;
    copy->isFound_ = false;
    return copy;
}

void PerformSkill::Enter(Skill& skill) {
    ShowMarkers(skill, ".Perform.Caster.Start", TotalTime);
    CBehaviour::Enter(skill);
}

void PerformSkill::LetMove(bool canMove) {
    if (Ref<BaseCharacter> hero = onCharacter.As<BaseCharacter>()) hero->IsCanMoveOnPerforming = canMove;
}

void PerformSkill::DoUpdate(AbilityController& controller, float deltaTime) {
    if (IsCompleted) return;
    if (ActsAtOnce()) {
        DoAbility(controller);
        return Completed();
    }
    if (IsActDue(deltaTime)) {
        LetMove(IsCanMoveWhenPerform);
        // Once the limit is reached, amount stops growing and IsActDue can stay true for many
        // steps. This check is what prevents further launches.
        if (amount < (JustPerformOnce ? 1 : MaxiumPerform)) {
            if (JustPerformOnce && LookAt) TurnTo(controller, PositionLookAt_, 1);
            DoAbility(controller);
        }
    }
    if (IsChannellingWhenPerform && std::abs(currentOverTime - TimeChannelling) <= deltaTime) DoEndPerfom();
    // The unit follows its aim only until the first act is due, and isn't turned by this
    // afterwards.
    if (currentOverTime <= interval) LookAtAim(controller);
    currentOverTime += deltaTime;
    // The phase may outlast TotalTime while it waits for the ability to free the unit. IsActDue
    // allows no more acts in that time.
    if (currentOverTime - TotalTime > deltaTime &&
        (!IsCompletedWhenAbilityCompleted || controller.IsOwnerFree())) {
        Completed();
        LetMove(false);
    }
}

// A forced position takes precedence over LookAt. Otherwise the aim is asked for at each step and
// so follows a moving target, unless IsJustFindLookAtOnce keeps the first answer until the phase
// completes.
void PerformSkill::LookAtAim(AbilityController& controller) {
    if (IsForceLookAtAnotherPosition) {
        TurnTo(controller, PositionLookAt_, 0.5f);
    } else if (LookAt) {
        if (!IsJustFindLookAtOnce || !isFound_) PositionLookAt_ = LookAt->Func(controller.Caster());
        isFound_ = true;
        TurnTo(controller, PositionLookAt_, interval);
    }
    PositionLookAt_.y = 0;
}

void PerformSkill::DoAbility(AbilityController& controller) {
    CBehaviour::DoAbility(controller);
    Shaker::Shake(CameraShakeWhenLaunch);
}

// Unlike a forced cast, this also raises DoExit, after DoInterrupt, and so completes the skill.
void PerformSkill::Force(AbilityController& controller) {
    CBehaviour::Force(controller);
    Completed();
}

void PerformSkill::Completed() {
    CBehaviour::Completed();
    isFound_ = false;
}

DESCRIBE(CBehaviour,
         MEMBERS(TotalTime, interval, Interupts, LookAt, VFXOnCaster, VFXAtCaster, VFXWhenAction,
                 customVfxOnCaster, SFXWhenPerform));
DESCRIBE(CastSkill, Extends<CBehaviour>(), MEMBERS(normalize, cc));
// PositionLookAt_ and onCharacter aren't listed, as LookAtAim and ActiveSkill::Init fill them in
// during play.
DESCRIBE(PerformSkill, Extends<CBehaviour>(),
         MEMBERS(IsChannellingWhenPerform, TimeChannelling, MaxiumPerform, JustPerformOnce,
                 IsCanMoveWhenPerform, IsCompletedWhenAbilityCompleted, CameraShakeWhenLaunch,
                 IsJustFindLookAtOnce));

}  // namespace talvenor
