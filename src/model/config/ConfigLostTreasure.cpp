#include "model/config/ConfigLostTreasure.h"

#include <fmt/core.h>

#include <stdexcept>

#include "engine/text/Strings.h"
#include "foundation/EnumExtension.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/UIDirection.h"

namespace talvenor {

COLUMNS(ConfigLostTreasureRecord, idx, keyQuest, questDescription, valueRequired, itemSlot, itemHorizontal,
        itemVertical, itemFinal, stage, unlockQuestDirection);
TABLE(ConfigLostTreasure);

void ConfigLostTreasure::RebuildIndex() {
    auto read = [&](Map<int, Rewards>& rewards, std::string ConfigLostTreasureRecord::*cell, size_t rows) {
        rewards.clear();
        for (size_t i = 0; i < std::min(rows, records.size()); ++i)
            if (!(records[i]->*cell).empty()) rewards[records[i]->idx] = ReadJson<Rewards>(records[i]->*cell);
    };
    read(slotRewards_, &ConfigLostTreasureRecord::itemSlot, records.size());
    read(horizontalRewards_, &ConfigLostTreasureRecord::itemHorizontal, 5);
    read(verticalRewards_, &ConfigLostTreasureRecord::itemVertical, 3);
    finalReward_ = records.empty() ? CustomItemReward() : ReadJson<CustomItemReward>(records[0]->itemFinal);

    for (ConfigLostTreasureRecord* slot : records) {
        slot->UnlockQuestDirection = nullptr;
        if (slot->unlockQuestDirection.empty()) continue;
        for (std::string_view name : Split(slot->unlockQuestDirection, ';')) {
            auto member = EnumExtension::ReadMembers(NamesOf<UIDirection>(), name);
            if (!member)
                throw std::invalid_argument(
                    fmt::format("ConfigLostTreasure: Can not convert string {} to enum UIDirection, idx={}",
                                name, slot->idx));
            slot->UnlockQuestDirection.push_back(static_cast<UIDirection>(*member));
        }
    }
}

int ConfigLostTreasure::GetProgressRequired(int slotIdx) const {
    const ConfigLostTreasureRecord* slot = GetRecordByIndex(slotIdx);
    return slot ? slot->valueRequired : 9999999;
}
const ConfigLostTreasure::Rewards* ConfigLostTreasure::GetItemSlotReward(int idxSlot) {
    return GameConfigManager::ConfigLostTreasure->slotRewards_.Find(idxSlot);
}
const ConfigLostTreasure::Rewards* ConfigLostTreasure::GetItemHorizontalReward(int idxSlot) {
    return GameConfigManager::ConfigLostTreasure->horizontalRewards_.Find(idxSlot);
}
const ConfigLostTreasure::Rewards* ConfigLostTreasure::GetItemVerticalReward(int idxSlot) {
    return GameConfigManager::ConfigLostTreasure->verticalRewards_.Find(idxSlot);
}
const CustomItemReward& ConfigLostTreasure::GetItemFinalReward() {
    return GameConfigManager::ConfigLostTreasure->finalReward_;
}

}  // namespace talvenor
