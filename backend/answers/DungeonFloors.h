#pragma once

#include <memory>

#include "engine/values/List.h"

namespace talvenor {
enum class DungeonNodeType : int;
struct BattleHeroInfo;
struct DungeonMode;
struct GiftPack;
struct PFDungeonNode;
}  // namespace talvenor

namespace talvenor::backend {

struct StoredPlayer;

/// What waits on a floor of the dungeon. Every other step is a fight, and between them lies one of each other
/// kind of place; where, is the run's luck. Enemies come from the campaign: at first from well behind the
/// player, in the end from where he stands, and in the hard mode from stages that he hasn't seen yet.
class DungeonFloors {
public:
    static constexpr int kBossStep = 10;

    /// As the run stands now.
    DungeonFloors(const StoredPlayer& player, const DungeonMode& run) : player_(player), run_(run) {}

    /// A step of the floor, from 1 on. Behind the boss stands the gate, and on the last floor nothing.
    std::shared_ptr<PFDungeonNode> Step(int number) const;
    /// Puts there what this kind of place needs.
    void Furnish(PFDungeonNode& node, DungeonNodeType kind) const;
    /// What is found in place of something hidden.
    DungeonNodeType Surprise() const;
    /// For the end of the floor.
    GiftPack EndChest() const;
    /// In a chest on the way.
    GiftPack Chest() const;
    /// One kind of coins, a lot of it.
    GiftPack Treasure() const;

private:
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

    Heroes Enemies(int step, int ahead, float share = 1) const;
    Heroes Recruits() const;
    List<int> Runes() const;
    std::shared_ptr<GiftPack> Prize(int times, int coins, int treasures) const;
    bool IsDungeonWeek() const;

    const StoredPlayer& player_;
    const DungeonMode& run_;
};

}  // namespace talvenor::backend
