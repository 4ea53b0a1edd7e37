#include <algorithm>

#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ItemInstance.h"
#include "model/modes/BountyQuest.h"
#include "model/modes/BountyTeam.h"
#include "support/EngineTest.h"

namespace talvenor {

struct BountyTeamTest : EngineTest {
    BountyTeamTest() { GameConfigManager::LoadAll(); }

    /// Returns the n-th hero of a race, the commonest first, because no hero's tier is below his rarity.
    static const ConfigHeroRecord& HeroOf(ERace race, int n = 0) {
        std::vector<const ConfigHeroRecord*> heroes;
        for (const auto* hero : GameConfigManager::configHero->Records())
            if (!hero->Races().empty() && hero->Races()[0] == race) heroes.push_back(hero);
        std::ranges::stable_sort(heroes, {}, &ConfigHeroRecord::GetHeroRarity);
        return *heroes.at(n);
    }
    static ItemInstance Item(const ConfigHeroRecord& hero, int tier) {
        return {.ItemId = hero.catalogId, .ItemClass = "Hero", .CustomData = {{"t", std::to_string(tier)}}};
    }
    static BountyQuest Quest(List<ERace> races, int rarity, int needed) {
        BountyQuest quest;
        quest.raceRequired = std::move(races);
        quest.rarity = rarity;
        quest.numRarityRequired = needed;
        return quest;
    }
};

TEST_F(BountyTeamTest, TakesTheLowestWhoSuffice) {
    const auto &second = HeroOf(ERace::Human, 0), &third = HeroOf(ERace::Human, 1),
               &first = HeroOf(ERace::Human, 2), &goblin = HeroOf(ERace::Goblin);
    BountyCandidates heroes({});
    heroes.Add(Item(first, 4));
    heroes.Add(Item(second, 0));
    heroes.Add(Item(third, 2));
    heroes.Add(Item(goblin, 1));
    using Races = List<ERace>;
    const auto human = ERace::Human;

    struct {
        const char* what;
        BountyQuest quest;
        std::optional<List<int>> team;
    } const cases[] = {
        {"one of a rank", Quest({human}, 2, 1), List<int>{third.id}},
        {"the rest may be lower", Quest({human, human}, 2, 1), List<int>{third.id, second.id}},
        {"another race has the rank", Quest({ERace::Goblin, human}, 2, 1), List<int>{goblin.id, third.id}},
        {"nobody of a race", Quest({ERace::Elf}, 0, 0), {}},
        {"too few of the race", Quest(Races(4, human), 0, 0), {}},
        {"too few of the rank", Quest({human, human, human}, 2, 3), {}},
    };
    for (const auto& test : cases) EXPECT_EQ(AutoFillQuest(test.quest, heroes), test.team) << test.what;
}

TEST_F(BountyTeamTest, CandidatesAreTheBestIdleCopyOfEachHero) {
    const auto &hero = HeroOf(ERace::Human), &busy = HeroOf(ERace::Human, 1);
    BountyCandidates heroes({busy.id});
    heroes.Add(Item(hero, 3));
    heroes.Add(Item(hero, 1));
    heroes.Add(Item(busy, 5));
    ASSERT_EQ(heroes.All().size(), 1u);
    EXPECT_EQ(heroes.All()[0].tier, 3);
}

}  // namespace talvenor
