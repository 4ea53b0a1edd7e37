#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "engine/values/FindBy.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

struct PFItemRune;

/// The state that a mode keeps between its battles, such as in a run through the dungeon.
struct BattleRun {
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;
    struct Strength {
        float hpPercent = 1;
        int mana = 0;
    };

    Heroes heroes = kEmpty;          // the player's and lent heroes whose state the run knows
    Heroes enemies = kEmpty;         // in the next battle
    std::optional<Strength> others;  // strength of heroes that are new to the run; unset: unharmed
    List<std::shared_ptr<PFItemRune>> runes = kEmpty;  // a rune that was taken twice is listed twice
    bool isHard = false;                               // the hard dungeon, or a matrix boss is next

    bool CanNewHeroesJoin() const { return !others || others->hpPercent > 0; }
    /// Returns a hero's state in the run, or null if the hero is new to it.
    std::shared_ptr<BattleHeroInfo> Find(std::string_view instanceId) const {
        return FindBy(heroes, &BattleHeroInfo::instanceId, instanceId);
    }
    /// Returns whether a hero can join the next battle. Fallen heroes can't, and neither can new heroes if
    /// `others` leaves them no health.
    bool CanJoin(std::string_view instanceId) const {
        const auto known = Find(instanceId);
        return known ? known->status != HeroStatus::DIED : CanNewHeroesJoin();
    }
};

}  // namespace talvenor
