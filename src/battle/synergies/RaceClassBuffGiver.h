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

/// What one race or class gives to one side: an ability for each number of heroes. It stands behind the
/// ability that it starts, as a unit stands behind its skills.
template <class Genus>
class GenusActivationCondition : public Object, public IAbilityExecuter {
public:
    struct Step {
        int amount;
        std::string ability;
    };
    Genus _Genus{};
    std::vector<Step> ActivationCondition;
    int Current = -1;  // the step that is reached

    void SetIdTeam(int team) { team_ = team; }
    int IdTeam() const override { return team_; }
    Vector3 Position() const override { return Vector3(0); }
    Transform& GetTransform() const override;

    /// Of the steps that so many heroes reach, the last.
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

/// Counts the heroes of both sides by race and class when a battle begins, and starts what their numbers
/// bring. Heroes count whether they live or not, and one that is there twice counts twice; what a battle
/// summons doesn't.
class RaceClassBuffGiver : public MonoSingleton<RaceClassBuffGiver> {
public:
    bool IsDisable = false;  // the marks still show

    void Recalculate();
    /// A short mark on every hero that counts for something.
    void ShowEffect();
    /// First the undead, whose ability takes HP, then the classes, then the other races.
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
