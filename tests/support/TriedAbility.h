#pragma once

#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "support/Battle.h"

namespace talvenor {

inline const std::string kSelf = R"({"$type": "ItSelfTerm"})";
inline const std::string kNearestEnemy =
    R"({"$type": "UnitTerm", "typeFinder": "Nearest", "Amount": 1, "relationShip": "Enemies", "Range": 9})";

/// An ability with one action, as designers write it, that a unit can use again and again.
class TriedAbility {
public:
    /// Makes an ability with an action that lasts.
    TriedAbility(const Battle::Unit& caster, const std::string& targets, const std::string& action)
        : TriedAbility(caster,
                       R"({"$type": "AbilityOverTime", "ActionsOverTimeController": [{"targetFinder": )" +
                           targets + R"(, "Actions": [)" + action + "]}]}") {}
    /// Makes an ability with an instant action, which is reset after some seconds.
    TriedAbility(const Battle::Unit& caster, const std::string& targets, const std::string& action,
                 float seconds)
        : TriedAbility(caster, R"({"$type": "Ability", "ActionsController": [{"targetFinder": )" + targets +
                                   R"(, "TotalTime": )" + std::to_string(seconds) + R"(, "Actions": [)" +
                                   action + "]}]}") {}

    void Use() const { controller_->StartAbility(); }
    void End() const { controller_->OnEnd(); }
    bool IsOver() const { return controller_->IsCompeleted(); }

private:
    TriedAbility(const Battle::Unit& caster, const std::string& json)
        : controller_(&AbilityManager::Instance().AddExtraAbility(caster, Written<BaseAbility>(json))) {}
    Ref<AbilityController> controller_;
};

}  // namespace talvenor
