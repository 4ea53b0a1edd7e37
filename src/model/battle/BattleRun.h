#pragma once

#include <memory>
#include <optional>
#include <string_view>

#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

struct PFItemRune;

/// A way from battle to battle: everybody goes on as the last one has left them.
struct BattleRun {
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;
    struct Strength {
        float hpPercent = 1;
        int mana = 0;
    };

    Heroes heroes = kEmpty;          // the player's who have fought on it, and those whom it has lent
    Heroes enemies = kEmpty;         // of the next battle
    std::optional<Strength> others;  // how those join who are new to it; none: as they are
    List<std::shared_ptr<PFItemRune>> runes =
        kEmpty;           // that make the heroes stronger, each as often as it was chosen
    bool isHard = false;  // some runes only help in the next battle then

    bool TakesOthers() const { return !others || others->hpPercent > 0; }
    /// Null for whoever is new to it.
    std::shared_ptr<BattleHeroInfo> Find(std::string_view instanceId) const {
        for (const auto& hero : heroes)
            if (hero && hero->instanceId == instanceId) return hero;
        return nullptr;
    }
    /// The fallen stay behind, and when it has used up its strength nobody new can join.
    bool Takes(std::string_view instanceId) const {
        const auto known = Find(instanceId);
        return known ? known->status != HeroStatus::DIED : TakesOthers();
    }
};

}  // namespace talvenor
