#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/modes/DungeonNodeType.h"

namespace talvenor {

class ClientDataPlayer;
struct BattleHeroInfo;
struct GiftPack;
struct PFItemRune;

struct PFShopDungeonNode {
    Text itemId;
    int quantity = 0, gemCost = 0;
    float saleOff = 0;  // the part of the price that is taken off, 0 to 1
};

/// A step of the dungeon, with up to two branches.
struct PFDungeonNode {
    int node = 0;         // each tenth is a boss
    int nodeChosen = -1;  // -1: not yet, 0: left, 1: right
    DungeonNodeType nodeLeft{}, nodeRight{};
    List<std::shared_ptr<BattleHeroInfo>> listEnemiesNormal, listEnemiesHard, listRecruits;
    List<std::shared_ptr<PFShopDungeonNode>> listStoreItems;
    int maskBought = 0;  // a bit for each store item
    std::shared_ptr<GiftPack> giftPackNormal, giftPackHard, giftPackBoss;
    List<int> listRunesToChoose;
    Map<Text, int> itemReward;
    List<std::shared_ptr<BattleHeroInfo>> listEnemiesMysteryBoss;

    bool IsBossNode() const { return node % 10 == 0; }
    /// Returns whether the chosen branch is an elite battle.
    bool IsHardBattle() const;
    /// Returns the enemies of the chosen branch, or of the right one before the choice. If the server sent
    /// none, each call makes new ones from the player's campaign stage.
    List<std::shared_ptr<BattleHeroInfo>> GetListEnemies(int stage) const;
    /// Clears everything but the choice.
    void Reset();
    /// Returns the enemies of a campaign stage, all at the first one's level. A stage without enemies, such
    /// as the end of a chapter, takes those of the stage before it. Returns null if it finds none.
    static List<std::shared_ptr<BattleHeroInfo>> RandomHeroByCampaignStage(int stageId);
};

/// The player's run through the dungeon.
struct DungeonMode {
    int seedStage = 0;
    DateTime sessionTime;                        // when the run ends
    std::shared_ptr<PFDungeonNode> currentNode;  // the last one done on this floor
    std::shared_ptr<PFDungeonNode> nextNode;
    List<std::shared_ptr<BattleHeroInfo>> listHeroes;
    List<std::shared_ptr<PFItemRune>> listRunes;
    bool hardMode = false;
    List<int> pathChosen;
    int floor = 0;  // 0 to 2
    int countChooseMystery = 0;
    std::shared_ptr<GiftPack> giftPackFinishedFloor;  // the chest at the end of a floor, until it is claimed
    int countRewardEndFloor = 0;
    float rateEnemyPower = 0;
    int resetByEvent = 0;

    static constexpr int kLastFloor = 2;
    /// Returns whether the last boss is beaten, even if his chest is still to be claimed.
    bool IsFinished() const { return currentNode && currentNode->node > 9 && floor >= kLastFloor; }
    /// Returns whether a player at this stage of the campaign can choose a harder floor at the next gate.
    bool OffersHardMode(int stage) const;
    /// Returns whether any hero that the player can still send is hurt or dead. Only then is an elixir of
    /// use.
    bool IsAnybodyHurt(const ClientDataPlayer& player) const;
    bool IsBeforeGate() const { return nextNode && nextNode->nodeLeft == DungeonNodeType::DOOR; }
};

}  // namespace talvenor
