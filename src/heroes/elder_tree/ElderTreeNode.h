#pragma once

#include <memory>
#include <vector>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/values/IEntity.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

/// What a learnt skill of the elder tree does for its side in a battle. A new one is a class in the source
/// that it fits, with a DESCRIBE, and an asset that is named after the skill:
/// content/ElderTree/UI_BLUNT_STRIKE.json.
///
/// It begins with the fight, for those who stand on the board then. At the battle's end it need not leave the
/// events, listeners and stats that it has joined: none of them reaches it any more.
class ElderTreeNode : public KScriptableObject, public IAbilityExecuter {
public:
    void Init(int IdTeam, int Rank) { _IdTeam = IdTeam, _Rank = Rank; }
    int IdTeam() const final { return _IdTeam; }
    /// The middle of the board: target rules look from there.
    Vector3 Position() const final { return Vector3(0); }
    Transform& GetTransform() const final;

    /// Here it joins what it answers to; Timer::Follow gives it the steps.
    virtual void OnStartBattlePhase() = 0;
    /// Takes away what it shows, and ends its actions.
    void Clear() override;

protected:
    using Unit = const Ref<ICharacter>&;
    using Effect = std::shared_ptr<VFXSettings>;

    int _Rank = 1;  // how often the skill was learnt
    int _IdTeam = 0;

    /// The living ones.
    Characters OwnUnits() const;
    Characters Enemies() const;

    /// The asset's action as this battle uses it.
    template <class Action>
    Ref<Action> Prepare(const Ref<Action>& asset) {
        const Ref<Action> action = CopyForBattle(asset);
        if (action) actions_.push_back(action);
        return action;
    }

    /// Whether a unit, a source of effects or, as `this`, the whole side has to wait for its next turn.
    bool IsResting(const Ref<Object>& who) const;
    void Rest(const Ref<Object>& who, float seconds);

    void Stun(Unit unit, float seconds);
    /// The unit can have more health than before: it has the same share of it, so who was unhurt still is.
    static void Grow(Unit unit, int maxHpBefore);
    /// As a part of the unit, or where it stands. Designers may have left out the effect.
    Ref<SceneObject> ShowOn(const Effect& effect, Unit unit);
    void ShowAt(const Effect& effect, Unit unit);

private:
    struct Pause {
        Ref<Object> who;
        int64_t end;  // the step
    };
    PooledList<Pause> pauses_;
    std::vector<Ref<KSkill::Action>> actions_;
    PooledList<Effect> shown_;
};

}  // namespace talvenor
