#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "battle/board/ChessManager.h"
#include "battle/values/IEntity.h"
#include "engine/core/Object.h"
#include "foundation/MonoSingleton.h"
#include "model/heroes/EClass.h"
#include "model/heroes/ERace.h"

namespace talvenor {

/// What one race or class gives to one side: an ability for each step in the number of heroes. This object is
/// the source of the ability that it starts, as a unit is the source of its skills.
template <class Genus>
class GenusActivationCondition : public Object, public IAbilityExecuter {
public:
    struct Step {
        int amount;
        std::string ability;
    };
    Genus _Genus{};
    std::vector<Step> ActivationCondition;
    int Current = -1;  // the step that is active; -1: none

    void SetIdTeam(int team) { team_ = team; }
    int IdTeam() const override { return team_; }
    Vector3 Position() const override { return Vector3(0); }
    Transform& GetTransform() const override;

    /// Chooses the last step that this number of heroes reaches; demons need its exact number. Returns false
    /// if there is no such step.
    bool IsActive(int heroes);
    std::string_view BuffActive() const {
        if (Current < 0) return "";
        return ActivationCondition[Current].ability;
    }

private:
    int team_ = 0;
};
using RaceActivate = GenusActivationCondition<ERace>;
using ClassActivate = GenusActivationCondition<EClass>;

/// Counts the heroes of both sides by race and class when a battle begins, and starts the abilities for their
/// numbers. Dead heroes count, too, and a hero that is there twice counts twice. Units that are summoned in
/// the battle don't count.
class RaceClassBuffGiver : public MonoSingleton<RaceClassBuffGiver> {
public:
    bool IsDisable = false;  // starts no abilities, but still shows the marks

    void Recalculate();
    /// Shows a short mark on every hero that counts for a bonus.
    void ShowEffect();
    /// Starts the abilities: first that of the undead, which takes HP, then those of the classes, then those
    /// of the other races.
    void InitBattle();

private:
    struct Side {
        int team;
        std::string_view tag;
        ChessManager::Units heroes;
        std::vector<std::unique_ptr<RaceActivate>> races;
        std::vector<std::unique_ptr<ClassActivate>> classes;
    };
    void Recalculate(Side& side);

    Side player_{0, "Player"}, enemy_{1, "Enemy"};
};

}  // namespace talvenor
