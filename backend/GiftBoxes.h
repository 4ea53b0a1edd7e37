#pragma once

#include "model/config/ConfigGiftBox.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

/// Returns the reward of a table row that has a column for each kind of reward.
template <class Record>
GiftPack RewardOf(const Record& record) {
    GiftPack reward;
    reward.IncGem(record.gem);
    reward.IncGold(record.gold);
    reward.IncAccountExp(record.accountExp);
    reward.IncHeroExp(record.heroExp);
    reward.IncHeroEssence(record.heroEssence);
    reward.IncVipExp(record.vipPoint);
    if (record.arenaTicket > 0) reward.AddItem("ARENA_TICKET", record.arenaTicket);
    AddItems(reward, record.IdOfItems, record.QuantityOfItems);
    return reward;
}

/// Returns a box of gifts, with the title and text of a mail. It is empty if no box has this id.
inline GiftPack GiftBox(std::string_view catalogId) {
    const ConfigGiftBoxRecord* box = GameConfigManager::ConfigGiftBox->GetConfigByCatalog(catalogId);
    if (!box) return {};
    GiftPack gift = RewardOf(*box);
    gift.IncClanCoin(box->clanCoin);
    gift.Name = box->title;
    gift.Description = box->description;
    return gift;
}

}  // namespace talvenor::backend
