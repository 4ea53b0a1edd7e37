#include "modes/quests/QuestReward.h"

#include <algorithm>

#include "config/ConfigQuest.h"
#include "shop/GiftPack.h"

namespace talvenor {

GiftPack QuestReward(const ConfigQuestRecord& quest) {
    GiftPack pack;
    pack.IncGem(quest.gainGem);
    pack.IncGold(quest.gainGold);
    pack.IncHeroExp(quest.gainHeroEXP);
    pack.IncHeroEssence(quest.gainHeroEssence);
    pack.IncVipExp(quest.gainVipPoint);
    pack.IncChallengerCoin(quest.dungeonCoin);
    const int items = std::min(quest.GainIdOfGears.Count(), quest.GainQuantityOfGears.Count());
    for (int i = 0; i < items; ++i) pack.AddItem(quest.GainIdOfGears[i], quest.GainQuantityOfGears[i]);
    if (quest.gainArenaTicket > 0) pack.AddItem("ARENA_TICKET", quest.gainArenaTicket);
    pack.IncBlessingEssence(quest.blessingEssence);
    return pack;
}

}  // namespace talvenor
