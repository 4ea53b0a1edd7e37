#include "Training.h"

#include <algorithm>
#include <ranges>

#include "foundation/QEVGameConst.h"
#include "model/heroes/HeroHelper.h"

namespace talvenor::backend {

void Train(const HeroTeam& team, double power) {
    const auto powerAt = [&](int level) {
        for (const auto& [place, hero] : team) hero->level = level;
        return HeroHelper::GetFormationPowerRating(team);
    };
    const std::ranges::iota_view levels(1, QEVGameConst::MAXIMUM_HERO_LEVEL);
    powerAt(*std::ranges::lower_bound(levels, power, {}, powerAt));
}

}  // namespace talvenor::backend
