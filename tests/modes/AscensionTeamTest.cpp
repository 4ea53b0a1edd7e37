#include "data/Me.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroHelper.h"
#include "model/modes/TrailAscensionInfo.h"
#include "modes/trail/AscensionTeam.h"
#include "support/EngineTest.h"

namespace talvenor {

struct AscensionTeamTest : EngineTest {
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");
    AscensionTeamTest() {
        GameConfigManager::LoadAll();
        SetPlayerMe(me);
    }
    ~AscensionTeamTest() override { SetPlayerMe(nullptr); }

    void Rank(int id) {
        const auto* rank = GameConfigManager::ConfigHeroLevelCap->GetConfigByRecordId(id);
        me->TierAverage = static_cast<int>(rank->Tier());
        me->DivisionAverage = rank->division;
    }
};

TEST_F(AscensionTeamTest, IsAsStrongAsTheFloorAsks) {
    constexpr struct {
        const char* who;
        int rank, power;
    } players[] = {{"weak", 5, 60'000},
                   {"middling", 8, 250'000},
                   {"strongest", 18, 1'100'000},
                   {"blessed", 18, 10'000'000}};
    for (const auto& player : players) {
        Rank(player.rank);
        me->Data.KeyTrailAscension.info->enemyPowerRating = player.power;
        for (int floor = 1; floor <= TrailAscensionInfo::kTop; ++floor) {
            const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor);
            ASSERT_TRUE(enemies);
            const HeroTeam team = AscensionTeam(*enemies);
            EXPECT_EQ(team.Count(), enemies->formation.Count());
            const double share =
                HeroHelper::GetFormationPowerRating(team) / (enemies->powerRate * player.power);
            EXPECT_NEAR(share, 1, 0.25) << player.who << " player, floor " << floor;
        }
    }
}

TEST_F(AscensionTeamTest, RisesByTheBonusOfItsFloor) {
    me->Data.KeyTrailAscension.info->enemyPowerRating = 100'000;
    const AscensionEnemyInfo place{
        .formation = {{.idx = 2, .id = 1}, {.idx = 6, .id = 2}, {.idx = 6, .id = 3}}};
    const struct {
        int own, bonus, expected;
    } cases[] = {{8, 0, 8}, {8, 3, 11}, {17, 3, 18}, {17, -20, 1}};
    for (const auto& each : cases) {
        Rank(each.own);
        AscensionEnemyInfo floor = place;
        floor.tierBonus = each.bonus;
        const HeroTeam team = AscensionTeam(floor);
        ASSERT_EQ(team.Count(), 2) << "one for each place";
        const auto* rank = GameConfigManager::ConfigHeroLevelCap->GetConfigByRecordId(each.expected);
        EXPECT_EQ(team.Get(2)->tier, static_cast<int>(rank->Tier())) << each.own << " " << each.bonus;
        EXPECT_EQ(team.Get(6)->division, rank->division) << each.own << " " << each.bonus;
        EXPECT_EQ(team.Get(6)->id, 2);
    }
}

}  // namespace talvenor
