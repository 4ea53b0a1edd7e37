#include "ComputerPlayerFights.h"

#include <string>

#include "ComputerPlayers.h"
#include "model/config/ConfigHero.h"
#include "model/data/PFHero.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/SavedTeams.h"

namespace talvenor::backend {

std::shared_ptr<ComputerPlayerFights::Figures> ComputerPlayerFights::Of(const StoredPlayer& computerPlayer,
                                                                        Figures hero) {
    const auto share = [&](const char* what) {
        return 60 + ComputerPlayers::Choose(computerPlayer, what + std::to_string(hero.heroId),
                                            hero.idxFormation, 80);
    };
    const int strength = 20 * (1 + hero.level) * (1 + hero.tier);
    hero.dealDamage = strength * share("damage") / 10;
    hero.takeDamage = strength * share("taken") / 12;
    hero.heal = share("heals") < 80 ? strength * share("healed") / 20 : 0;
    return std::make_shared<Figures>(hero);
}

ComputerPlayerFights::Team ComputerPlayerFights::TeamOf(const StoredPlayer& computerPlayer) {
    Team team = kEmpty;
    for (const auto& [slot, id] : computerPlayer.Section<CampaignFormation>().l) {
        const ItemInstance* item = computerPlayer.items.Find(id);
        const auto* hero = item ? HeroHelper::RowOf(*item) : nullptr;
        if (hero)
            team.push_back(Of(computerPlayer, {.heroId = hero->id,
                                               .level = PFHero::GetLevel(*item),
                                               .tier = HeroHelper::TierOf(*item),
                                               .division = PFHero::GetDivision(*item),
                                               .idxFormation = slot}));
    }
    return team;
}

}  // namespace talvenor::backend
