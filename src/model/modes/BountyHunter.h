#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

struct BountyQuest;

/// The player's two bounty boards, and his level. `questType` is 0 for the normal board, and anything else
/// for the elite one. Heroes who are out for one board can still be sent by the other.
struct BountyHunter {
    using Quests = List<std::shared_ptr<BountyQuest>>;

    int level = 1;
    DateTime refreshAt;  // when new quests come
    Quests normalQuests, eliteQuests;
    Map<ItemRarity, int> progressNormal, progressElite;  // quests of at least this rarity, done on this level

    /// Adds missing lists and maps.
    void Init();
    const Quests& Board(int questType) const { return questType == 0 ? normalQuests : eliteQuests; }
    Quests& Board(int questType) { return questType == 0 ? normalQuests : eliteQuests; }

    /// Returns the heroes that a board has sent out, by ids of the hero table, or null if the board is empty.
    List<int> GetHeroesDispatched(int questType) const;
    Quests GetQuestsAvailable(int questType) const;
    Quests GetQuestsCanClaim(int questType) const;
    bool HasAnyQuestAvailable() const;
};

/// The rarities that quests can have at a level.
struct BountyRarityRange {
    ItemRarity lowest{}, highest{};
    static BountyRarityRange Of(int level);
};

}  // namespace talvenor
