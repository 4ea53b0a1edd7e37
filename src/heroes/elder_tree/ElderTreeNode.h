#pragma once

#include <memory>
#include <vector>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/values/IEntity.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

/// The effect of a skill of the elder tree in a battle, for the side that has learnt it. To add one, write a
/// class with a DESCRIBE in the source file that it fits, and an asset that is named after the skill:
/// content/handmade/ElderTree/UI_BLUNT_STRIKE.json.
///
/// The effect begins with the fight. At the end of the battle, it doesn't have to unsubscribe from events or
/// take back stats, because these have no effect by then.
class ElderTreeNode : public KScriptableObject, public IAbilityExecuter {
public:
    void Init(int IdTeam, int Rank) { _IdTeam = IdTeam, _Rank = Rank; }
    int IdTeam() const final { return _IdTeam; }
    /// Returns the middle of the board, where target rules begin their search.
    Vector3 Position() const final { return Vector3(0); }
    Transform& GetTransform() const final;

    /// Called when the fight begins. Override it to subscribe to events; Timer::Follow subscribes to the
    /// steps.
    virtual void OnStartBattlePhase() = 0;
    /// Removes its visual effects, and ends its actions.
    void Clear() override;

protected:
    using Unit = const Ref<ICharacter>&;
    using Effect = std::shared_ptr<VFXSettings>;

    int _Rank = 1;  // how often the skill was learnt
    int _IdTeam = 0;

    /// These return only living units.
    Characters OwnUnits() const;
    Characters Enemies() const;

    /// Returns this battle's copy of an action in the asset.
    template <class Action>
    Ref<Action> Prepare(const Ref<Action>& asset) {
        const Ref<Action> action = CopyForBattle(asset);
        if (action) actions_.push_back(action);
        return action;
    }

    /// Returns true while a cooldown runs. `who` is a unit, a source of effects or, for a cooldown of the
    /// whole side, `this`.
    bool IsResting(const Ref<Object>& who) const;
    void Rest(const Ref<Object>& who, float seconds);

    void Stun(Unit unit, float seconds);
    /// Raises a unit's HP after its maximum HP has grown, so that the percentage stays the same.
    static void Grow(Unit unit, int maxHpBefore);
    /// ShowOn makes the effect a part of the unit, ShowAt leaves it at the unit's place. The effect may be
    /// null.
    Ref<SceneObject> ShowOn(const Effect& effect, Unit unit);
    void ShowAt(const Effect& effect, Unit unit);

private:
    struct Pause {
        Ref<Object> who;
        int64_t end;  // the step in which it ends
    };
    PooledList<Pause> pauses_;
    std::vector<Ref<KSkill::Action>> actions_;
    PooledList<Effect> shown_;
};

}  // namespace talvenor
