#include "model/modes/QuestReward.h"

#include "model/config/ConfigQuest.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"
#include "model/modes/QuestLines.h"

namespace talvenor {

GiftPack QuestReward(const ConfigQuestRecord& quest) {
    GiftPack pack;
    if (HasChests(quest.line)) {
        const bool isDaily = quest.line == QuestLineName::DAILY;
        pack.IncPrimitiveInt(isDaily ? "DAILY_AP" : "WEEKLY_AP", quest.gainActivityPoint);
        return pack;
    }
    pack.IncGem(quest.gainGem);
    pack.IncGold(quest.gainGold);
    pack.IncHeroExp(quest.gainHeroEXP);
    pack.IncHeroEssence(quest.gainHeroEssence);
    pack.IncVipExp(quest.gainVipPoint);
    pack.IncChallengerCoin(quest.dungeonCoin);
    AddItems(pack, quest.GainIdOfGears, quest.GainQuantityOfGears);
    if (quest.gainArenaTicket > 0) pack.AddItem("ARENA_TICKET", quest.gainArenaTicket);
    pack.IncBlessingEssence(quest.blessingEssence);
    return pack;
}

}  // namespace talvenor
