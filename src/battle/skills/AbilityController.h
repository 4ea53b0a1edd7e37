#pragma once

#include <memory>

#include "battle/skills/BaseAbility.h"
#include "battle/values/IEntity.h"
#include "battle/values/SkillValues.h"
#include "engine/core/Event.h"
#include "engine/scene/Component.h"

namespace talvenor {

class CCharacter;
class Skill;
using ICharacter = CCharacter;

/// Something that has to know when another unit takes over an ability.
class IAbilitySwitchOwner {
public:
    virtual ~IAbilitySwitchOwner() = default;
    virtual void SwitchCaster(const Ref<CCharacter>& caster) = 0;
};

/// Runs one ability: holds its current state, who casts it and where, and advances it with the battle's
/// steps. It can be started again and then enters the same copy of its first state.
class AbilityController : public Component, public IAbilitySwitchOwner {
public:
    std::weak_ptr<Skill> SkillRef;
    Ref<ICharacter> owner;
    Visitors dameModifyerByCasting;  // change the ability's numbers, as the owner's skill power does

    Event<void()> OnCompleted;
    Event<void(AbilityController&, const Ref<BaseAbility>&)> OnAbilityBeforeStart, OnAbilityAfterStart;

    void Init(const std::shared_ptr<Skill>& skill);
    void SetInitState(const Ref<BaseAbility>& state);
    /// Prepares the controller for another use, also of another ability, as if it were new. Returns false
    /// while its last use may still need it. KScriptableObject.h tells how copies are reused.
    bool PrepareNextUse(const Ref<BaseAbility>& state);
    void StartAbility();
    void ChangeToState(const Ref<BaseAbility>& state);
    /// Changes to a copy of an asset, or ends if there is none.
    void ChangeToCopyOf(const Ref<BaseAbility>& state) { ChangeToState(copies_.Make(state)); }
    void DoUpdate(float deltaTime);
    void OnEnd();
    bool IsCompeleted() const { return isCompleted_; }
    /// Returns true if the owner is free to do something else, even if the ability goes on without it.
    bool IsOwnerFree() const { return isCompleted_ || (currentState_ && currentState_->IsOwnerFree()); }
    void TurnOffAllVFXCurrentAbility();

    const Ref<IAbilityExecuter>& Caster() const { return caster_; }
    void SetCaster(const Ref<IAbilityExecuter>& caster);
    void SetCharacterOwner(const Ref<ICharacter>& unit);
    void SwitchCaster(const Ref<CCharacter>& caster) override;
    /// Returns what the ability is anchored to: its marker, or else its caster.
    Ref<IEntity> Marker() const;
    const Ref<IEntity>& OwnMarker() const { return marker_; }
    void SetMarker(const Ref<IEntity>& marker) { marker_ = marker; }
    const Ref<BaseAbility>& CurrentState() const { return currentState_; }

    /// Returns the modifiers of the owner's skill power and of this ability, or none if it has no owner. The
    /// list belongs to the controller, and is valid until the next call.
    const Visitors& GetAllModifier();
    /// Adds a modifier to the ability's numbers, unless it is there already. Later uses of the
    /// ability may keep it.
    void AddModifier(const Ref<IVisitor>& modifier);

    void OnDestroyed() override;

private:
    [[gnu::noinline]] void GatherModifiers();  // separate, so that GetAllModifier stays short

    Ref<IAbilityExecuter> caster_;
    Ref<IEntity> marker_;
    Ref<BaseAbility> currentState_;
    Ref<BaseAbility> cachingInit_;  // this controller's copy of the asset
    BattleCopies copies_;
    Visitors allModifier_;
    uint32_t powerVersion_ = 0;  // the PowerVersion of the cached list; 0 if nothing is cached
    bool isCompleted_ = false;
    bool isUpdatePaused_ = false;  // its state needs no steps
    int64_t endedAt_ = 0;          // the step in which it ended
};

}  // namespace talvenor
