#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

enum class UIDirection : int;

/// A slot on the board of the lost treasure, with its quest. The first rows also hold the rewards of whole
/// lines: five across, three down, and the final one.
struct ConfigLostTreasureRecord {
    int idx = 0;
    std::string keyQuest, questDescription;
    int valueRequired = 0;
    std::string itemSlot, itemHorizontal, itemVertical, itemFinal;
    int stage = 0;
    std::string unlockQuestDirection;

    List<UIDirection> UnlockQuestDirection;

    bool IsQuestFastReward() const { return keyQuest.find("FAST_REWARD") != keyQuest.npos; }
    bool IsUnlockedByCurrentStage(int currentStage) const { return stage < currentStage; }
};

class ConfigLostTreasure
    : public ZKConfigDataTable<ConfigLostTreasureRecord, &ConfigLostTreasureRecord::idx> {
public:
    using Rewards = List<CustomItemReward>;

    int GetProgressRequired(int slotIdx) const;
    // The first three return null if there is no reward.
    static const Rewards* GetItemSlotReward(int idxSlot);
    static const Rewards* GetItemHorizontalReward(int idxSlot);
    static const Rewards* GetItemVerticalReward(int idxSlot);
    static const CustomItemReward& GetItemFinalReward();

protected:
    void RebuildIndex() override;

private:
    Map<int, Rewards> slotRewards_, horizontalRewards_, verticalRewards_;  // by idx
    CustomItemReward finalReward_;
};

}  // namespace talvenor
