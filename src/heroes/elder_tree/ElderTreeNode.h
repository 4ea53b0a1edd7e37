#pragma once

#include <memory>
#include <vector>

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/values/IEntity.h"
#include "battle/values/SoftCCValueType.h"

namespace talvenor {

/// The effect of a learnt skill of the elder tree for its side in a battle. A new one is a class in the
/// source file that it fits, with a DESCRIBE, and an asset that is named after the skill:
/// content/ElderTree/UI_BLUNT_STRIKE.json.
///
/// It begins with the fight, for the units that are on the board then. At the end of the battle it doesn't
/// have to unsubscribe from events or take back stats: none of them reaches it any more.
class ElderTreeNode : public KScriptableObject, public IAbilityExecuter {
public:
    void Init(int IdTeam, int Rank) { _IdTeam = IdTeam, _Rank = Rank; }
    int IdTeam() const final { return _IdTeam; }
    /// The middle of the board: target rules look from there.
    Vector3 Position() const final { return Vector3(0); }
    Transform& GetTransform() const final;

    /// Override it to subscribe to events; Timer::Follow subscribes to the steps.
    virtual void OnStartBattlePhase() = 0;
    /// Removes its effects, and ends its actions.
    void Clear() override;

protected:
    using Unit = const Ref<ICharacter>&;
    using Effect = std::shared_ptr<VFXSettings>;

    int _Rank = 1;  // how often the skill was learnt
    int _IdTeam = 0;

    /// Living units only.
    Characters OwnUnits() const;
    Characters Enemies() const;

    /// Returns this battle's copy of an action in the asset.
    template <class Action>
    Ref<Action> Prepare(const Ref<Action>& asset) {
        const Ref<Action> action = CopyForBattle(asset);
        if (action) actions_.push_back(action);
        return action;
    }

    /// True while a cooldown runs: that of a unit, of a source of effects or, with `this`, of the whole side.
    bool IsResting(const Ref<Object>& who) const;
    void Rest(const Ref<Object>& who, float seconds);

    void Stun(Unit unit, float seconds);
    /// Call it when the unit's maximum HP has grown: raises its HP, too, so its percentage stays the same.
    static void Grow(Unit unit, int maxHpBefore);
    /// Shows an effect as a part of the unit, or at its place. The effect may be null.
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
