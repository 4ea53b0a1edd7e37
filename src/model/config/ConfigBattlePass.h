#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// A level of one of the three battle passes.
struct ConfigBattlePassRecord {
    int id = 0;
    std::string type;  // "heroic", "crusade" or "glorius"
    int level = 0;
    int cumQP = 0;  // total points at which the player reaches the level
    int freeGemReward = 0, freeHeroEssence = 0;
    std::string freeIdOfItems, freeQuantityOfItems;
    int paidGemReward = 0, paidHeroEssence = 0;
    std::string paidIdOfItems, paidQuantityOfItems;
    int showEffect = 0;  // 1: the paid reward is highlighted until it is fetched

    List<Text> FreeIdOfItems, PaidIdOfItems;
    List<int> FreeQuantityOfItems, PaidQuantityOfItems;

    GiftPack GetFreeGiftPack() const;
    GiftPack GetPaidGiftPack() const;
};

class ConfigBattlePass : public ZKConfigDataTable<ConfigBattlePassRecord, &ConfigBattlePassRecord::id> {
public:
    using Levels = Map<int, const ConfigBattlePassRecord*>;

    const ConfigBattlePassRecord* GetFromId(int id) const { return GetRecordByIndex(id); }

    static const Levels& HEROIC() { return Now().heroic_.levels; }
    static const Levels& CRUSADE() { return Now().crusade_.levels; }
    static const Levels& GLORIUS() { return Now().glorius_.levels; }
    /// The next three functions return the total points at which each level is reached, indexed by level.
    static const std::vector<int>& HEROIC_EXP_TREE() { return Now().heroic_.expTree; }
    static const std::vector<int>& CRUSADE_EXP_TREE() { return Now().crusade_.expTree; }
    static const std::vector<int>& GLORIUS_EXP_TREE() { return Now().glorius_.expTree; }
    static int HEROIC_MAX_LEVEL() { return Now().heroic_.maxLevel; }
    static int CRUSADE_MAX_LEVEL() { return Now().crusade_.maxLevel; }
    static int GLORIUS_MAX_LEVEL() { return Now().glorius_.maxLevel; }

protected:
    void RebuildIndex() override;

private:
    struct Pass {
        Levels levels = kEmpty;
        std::vector<int> expTree;
        int maxLevel = 0;
    };
    static const ConfigBattlePass& Now();
    Pass ReadPass(std::string_view type) const;

    Pass heroic_, crusade_, glorius_;
};

/// A pass as the store sells it.
struct ConfigBattlePassIAPRecord {
    int id = 0;
    std::string product, alias, price, title, des;
    int GemPerLevel = 0;  // price of a single level
    int VipPointReward = 0;
    std::string icon;
};

class ConfigBattlePassIAP
    : public ZKConfigDataTable<ConfigBattlePassIAPRecord, &ConfigBattlePassIAPRecord::product> {
public:
    const ConfigBattlePassIAPRecord* GetConfigByProduct(std::string_view product) const {
        return GetRecordByIndex(product);
    }
    const ConfigBattlePassIAPRecord* GetConfigByAlias(std::string_view alias) const {
        return Find(&ConfigBattlePassIAPRecord::alias, alias);
    }
};

}  // namespace talvenor
