#include <gtest/gtest.h>

#include "battle/units/SpawnedUnits.h"
#include "engine/time/Clock.h"
#include "modes/trail/TSQuestValidation.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

// The floors are those of January.

std::vector<int> Earned() {
    return {TSQuestValidation::questCompleted.begin(), TSQuestValidation::questCompleted.end()};
}

struct Trail : Battle {
    Trail(std::initializer_list<Hero> mine, std::initializer_list<Hero> enemies, int floor)
        : Battle(mine, enemies) {
        Clock::SetUtcNow(DateTime::FromText("2027-01-15T12:00:00Z").value());
        TSQuestValidation::Instance().InitQuestCondition(floor);
    }
    void Kill(const Unit& unit) { unit->OnTakeDamage({.amount = 1e9f, .type = DamageType::Pure}); }
    void Kill(std::initializer_list<int> enemies) {
        for (int enemy : enemies) Kill(Enemy(enemy));
        Run(0.1f);
    }
};

const std::initializer_list<Hero> kSeven{Dummy(), Dummy(), Dummy(), Dummy(), Dummy(), Dummy(), Dummy()};

TEST(TrailConditions, AreMetByTheTeam) {
    using Team = std::initializer_list<Hero>;
    const struct {
        int floor;
        const char* asks;
        Team team;
        std::vector<int> earned;
    } cases[] = {
        {1, "two beasts, and Durin", {Hero("Durin"), Hero("Kha")}, {2}},
        {1, "the same", {Hero("Kha"), Hero("Kha"), Hero("Durin")}, {1, 2}},
        {2, "two goblins, and four races", {Hero("Durin"), Hero("Kha"), Hero("Durin")}, {}},
        {3, "two undead, and neither knights nor warriors", {Hero("Durin"), Hero("Lynn")}, {}},
        {3, "the same", {Hero("Lynn")}, {2}},
        {5, "two elves, and nobody but rangers behind", {Hero("Durin")}, {2}},
        {9, "two undead, and both Kha and Lynn", {Hero("Kha"), Hero("Durin")}, {}},
        {9, "the same", {Hero("Kha"), Hero("Lynn")}, {2}},
    };
    for (const auto& each : cases) {
        Trail battle(each.team, {Dummy()}, each.floor);
        EXPECT_EQ(Earned(), each.earned) << each.floor << ": " << each.asks;
    }
}

TEST(TrailConditions, AreMetByTheCourseOfTheBattle) {
    const std::vector<int> none, met{2};
    {
        Trail battle({Dummy()}, kSeven, 7);  // the front line first
        battle.Kill({0, 1, 2});
        EXPECT_EQ(Earned(), met);
        battle.Kill({3, 4, 5, 6});
        EXPECT_EQ(Earned(), met) << "once";
    }
    {
        Trail battle({Dummy()}, kSeven, 7);
        battle.Kill({0, 1, 4, 2});
        EXPECT_EQ(Earned(), none) << "one from behind fell in the same moment";
    }
    {
        Trail battle({Dummy()}, kSeven, 11);  // those behind first
        battle.Kill({3, 4, 5});
        EXPECT_EQ(Earned(), none);
        battle.Kill({6});
        EXPECT_EQ(Earned(), met);
    }
    for (const bool hasLoss : {false, true}) {
        Trail battle({Dummy(), Dummy()}, {Dummy()}, 4);  // nobody may fall
        if (hasLoss) battle.Kill(battle.Mine());
        battle.Kill({0});
        EXPECT_EQ(Earned(), hasLoss ? none : met);
    }
    for (const float seconds : {29.0f, 32.0f}) {
        Trail battle({Dummy()}, {Dummy()}, 6);  // within half a minute
        battle.Run(seconds);
        battle.Kill({0});
        EXPECT_EQ(Earned(), seconds > 30 ? none : met);
    }
}

TEST(TrailConditions, AskOnlyForThoseWhoSetOut) {
    Trail battle({Dummy()}, {Dummy()}, 4);  // nobody may fall
    const Ref<BaseCharacter> helper = SpawnedUnits::Make(
        battle.Mine(), {3, 3}, {.type = CharacterType::Illusions, .joins = SpawnedUnits::Joins::Units});
    battle.Kill(helper);
    battle.Kill({0});
    EXPECT_EQ(Earned(), std::vector{2});
}

TEST(TrailConditions, FormerFightsCountNoMore) {
    { Trail left({Dummy()}, {Dummy()}, 6); }  // within half a minute
    Trail battle({Dummy(), Dummy()}, {Dummy()}, 4);
    battle.Kill(battle.Mine());
    battle.Kill({0});
    EXPECT_EQ(Earned(), std::vector<int>());
}

}  // namespace
}  // namespace talvenor
