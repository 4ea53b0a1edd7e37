#include "heroes/collection/GalleryTab.h"

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Rows.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {

DESCRIBE(GalleryTab, Member<&Self::listEpic>().Rows<HeroTierComp>(), Member<&Self::listRare>().Rows<HeroTierComp>(),
         Member<&Self::listCommon>().Rows<HeroTierComp>());

void GalleryTab::OnEnabled() {
    for (const auto& [holder, rarity] :
         {std::pair{listEpic, "Epic"}, {listRare, "Rare"}, {listCommon, "Common"}}) {
        std::vector<const ConfigHeroRecord*> heroes;
        for (const ConfigHeroRecord* hero : GameConfigManager::configHero->Records())
            if (hero->rarity == rarity) heroes.push_back(hero);
        Rows(holder, heroes.size(), [&](int i, HeroTierComp& tile) {
            tile.LoadUI(*heroes[i], 1, 0, 0, 0, true);
            tile.SetInactiveComp(!Me().Inventory.FirstOfItemId(heroes[i]->catalogId), false, false);
        });
    }
}

}  // namespace talvenor
