#include "model/modes/UltimateChoices.h"

#include "foundation/EnumExtension.h"
#include "model/config/ConfigHero.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

List<CustomItemReward> UltimateChoices(const ConfigTrailAscensionUltimateRewardRecord& reward) {
    const List<CustomItemReward>& choices = reward.ListChoiceRewards;
    if (choices.empty() || choices[0].itemId != "Legendary Hero") return choices;
    List<CustomItemReward> heroes = kEmpty;
    for (const ConfigHeroRecord* hero :
         GameConfigManager::configHero->GetListRecordsByRarity(ItemRarity::Legendary, true))
        if (const ERace race = hero->Race_();
            race != ERace::Naga && race != ERace::Demon && race != ERace::God)
            heroes.push_back({.itemId = hero->catalogId, .quantity = 1});
    return heroes;
}

}  // namespace talvenor
