#pragma once

#include <memory>
#include <string_view>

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

/// The contents of a dungeon floor: fights, and other places between them, most of them in random order.
/// Enemies come from campaign stages, and get stronger towards the end of a run. In hard mode they are
/// stronger still.
class DungeonFloors {
public:
    static constexpr int kBossStep = 10;

    /// Keeps references to both.
    DungeonFloors(const StoredPlayer& player, const DungeonMode& run) : player_(player), run_(run) {}

    /// Returns a step of the floor, from 1 on. Behind the boss stands the gate, and on the last floor
    /// nothing.
    std::shared_ptr<PFDungeonNode> Step(int number) const;
    /// Fills in what this kind of place needs, such as enemies or goods.
    void FillNode(PFDungeonNode& node, DungeonNodeType kind) const;
    /// Returns what a mystery place turns out to be.
    DungeonNodeType RandomMysteryKind() const;
    /// Returns the reward at the end of the floor.
    GiftPack EndChest() const;
    /// Returns the reward in a chest on the way.
    GiftPack Chest() const;
    /// Returns a large amount of one kind of coins.
    GiftPack Treasure() const;

private:
    using Heroes = List<std::shared_ptr<BattleHeroInfo>>;

    Heroes Enemies(int step, int ahead, float share = 1) const;
    Heroes Recruits() const;
    List<int> DrawRuneOffer() const;
    GiftPack Prize(std::string_view name) const;
    bool IsDungeonWeek() const;

    const StoredPlayer& player_;
    const DungeonMode& run_;
};

}  // namespace talvenor::backend
