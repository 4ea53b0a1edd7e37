/*
 * Looks after the two bounty boards: fills in what is missing, filters quests by their state and
 * gives the rarities for a level. Init comes first for a new or partly read player, so that lists
 * and progress maps exist. The queries pick a board by questType and skip null quests. The quests
 * they return are shared with the board, so a change to one shows in both.
 */
#include "model/modes/BountyHunter.h"

#include <algorithm>
#include <array>

#include "engine/describe/Describe.h"
#include "model/modes/BountyQuest.h"

namespace talvenor {

DESCRIBE(BountyHunter, Member<&Self::level>("l"), Member<&Self::refreshAt>("d"),
         Member<&Self::normalQuests>("a"), Member<&Self::eliteQuests>("b"),
         Member<&Self::progressNormal>("n"), Member<&Self::progressElite>("e"));

void BountyHunter::Init() {
    // Only a null map is filled, so existing progress stays. The loop needs rarities without gaps
    // and Ultimate as the last one; a new rarity above it would get no entry.
    for (auto* progress : {&progressNormal, &progressElite})
        if (progress->IsNull())
            for (int rarity = 0; rarity <= static_cast<int>(ItemRarity::Ultimate); ++rarity)
                (*progress)[static_cast<ItemRarity>(rarity)] = 0;
    for (Quests* quests : {&normalQuests, &eliteQuests})
        if (quests->IsNull()) *quests = kEmpty;
}

List<int> BountyHunter::GetHeroesDispatched(int questType) const {
    const Quests& board = Board(questType);
    // Null means a board without quests; a board whose quests are all still open gives an empty
    // list instead.
    if (board.empty()) return {};
    List<int> heroes = kEmpty;
    for (const auto& quest : board)
        if (quest) heroes.insert(heroes.end(), quest->heroDispatched.begin(), quest->heroDispatched.end());
    return heroes;
}

static BountyHunter::Quests FilterQuests(const BountyHunter::Quests& board,
                                         bool (*fits)(const BountyQuest&)) {
    BountyHunter::Quests found = kEmpty;
    for (const auto& quest : board)
        if (quest && fits(*quest)) found.push_back(quest);
    return found;
}
static bool IsOpen(const BountyQuest& quest) { return quest.dispatch == 0; }

BountyHunter::Quests BountyHunter::GetQuestsAvailable(int questType) const {
    return FilterQuests(Board(questType), IsOpen);
}
BountyHunter::Quests BountyHunter::GetQuestsCanClaim(int questType) const {
    return FilterQuests(Board(questType), [](const BountyQuest& quest) { return quest.IsClaimable(); });
}
bool BountyHunter::HasAnyQuestAvailable() const {
    return !GetQuestsAvailable(0).empty() || !GetQuestsAvailable(1).empty();
}

// Levels count from 1 and the table from 0, so level 4 reads kBands[3], Rare to Legendary. Levels
// outside the table use its ends: 0 counts as 1, and 12 as 8.
BountyRarityRange BountyRarityRange::Of(int level) {
    using enum ItemRarity;
    constexpr std::array<BountyRarityRange, 8> kBands{{{Common, Common},
                                                       {Common, Epic},
                                                       {Common, Legendary},
                                                       {Rare, Legendary},
                                                       {Rare, Immortal},
                                                       {Epic, Immortal},
                                                       {Epic, Ultimate},
                                                       {Legendary, Ultimate}}};
    return kBands[static_cast<size_t>(std::clamp(level, 1, 8)) - 1];
}

}  // namespace talvenor
