#include "heroes/summon/PopupWishlistInfo.h"

#include "engine/describe/Describe.h"
#include "items/ItemDetail.h"
#include "items/ItemDetailsComp.h"
#include "model/config/ConfigHeroWishlist.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

DESCRIBE(PopupWishlistInfo, Extends<UIDialog>(), MEMBERS(heroLegendary, heroEpic1, heroEpic2, heroEpic3));

void PopupWishlistInfo::Shown() {
    const ConfigHeroWishlistRecord* today = GameConfigManager::ConfigHeroWishlist->GetConfigRecord();
    if (!today) return;
    heroLegendary->SetupItem(MakeItemDetail(today->heroLegendary, 1));
    heroEpic1->SetupItem(MakeItemDetail(today->heroEpic1, 1));
    heroEpic2->SetupItem(MakeItemDetail(today->heroEpic2, 1));
    heroEpic3->SetupItem(MakeItemDetail(today->heroEpic3, 1));
}

}  // namespace talvenor
