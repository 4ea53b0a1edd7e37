#include <gtest/gtest.h>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "data/Me.h"
#include "model/modes/CastleLordInfo.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/MatrixMode.h"
#include "model/social/ClanWar.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// Two of the player's heroes against one, in a mode that remembers how they were.
struct SavedStatesTest : ::testing::Test {
    using Saved = std::shared_ptr<BattleHeroInfo>;

    Battle battle{{Dummy(), Dummy()}, {Dummy()}};
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");

    SavedStatesTest() {
        SetPlayerMe(me);
        battle.Mine(0)->InstanceId = "first";
        battle.Mine(1)->InstanceId = "second";
        battle.Enemy()->InstanceId = "enemy";
    }
    ~SavedStatesTest() override { SetPlayerMe(nullptr); }
    Saved State(const char* instance, float hpShare, int fury) {
        return std::make_shared<BattleHeroInfo>(BattleHeroInfo{
            .id = battle.Mine()->Id(), .instanceId = instance, .hpPercent = hpShare, .mana = fury});
    }
    void Begin(GameMode mode) {
        battle.Game().setup.gameMode = mode;
        battle.Game().BeginPreparation();
    }
    static float Share(const Battle::Unit& unit) { return unit->CurrentHpPercent() / 100; }
};

TEST_F(SavedStatesTest, HeroesGoOnAsTheirLastBattleLeftThem) {
    const float damage = battle.Mine()->AttackDamage();
    auto dungeon = std::make_shared<DungeonMode>();
    dungeon->listHeroes = {State("first", 0.5f, 70), State("somebody", 0.1f, 10)};
    dungeon->listHeroes[0]->damageBoostPercent = 0.5f;
    dungeon->nextNode = std::make_shared<PFDungeonNode>();
    dungeon->nextNode->nodeRight = DungeonNodeType::ELITE_BATTLE;
    dungeon->nextNode->listEnemiesHard = {State("enemy", 0.25f, 30)};
    me->Data.KeyGameMode.DungeonMode = dungeon;
    battle.Enemy()->IsMysteryBoss = true;  // whose strength is set anew each time
    battle.Game().bossUpStat.mulHP = 1;
    Begin(GameMode::DUNGEON);
    EXPECT_NEAR(Share(battle.Mine(0)), 0.5f, 0.01f);
    EXPECT_EQ(battle.Mine(0)->Fury(), 70);
    EXPECT_NEAR(battle.Mine(0)->AttackDamage(), damage * 1.5f, 1);
    EXPECT_NEAR(Share(battle.Mine(1)), 1, 0.001f) << "it is fresh";
    EXPECT_NEAR(Share(battle.Enemy()), 0.25f, 0.01f);
    EXPECT_EQ(battle.Enemy()->Fury(), 30);

    auto war = std::make_shared<PlayerClanWar>();
    war->listHeroes = {State("second", 0.75f, 0)};
    me->Data.KeyClan.clanWar = war;
    Begin(GameMode::CLAN_WAR);
    EXPECT_NEAR(Share(battle.Mine(0)), 1, 0.001f);
    EXPECT_NEAR(Share(battle.Mine(1)), 0.75f, 0.01f);

    Begin(GameMode::CAMPAIGN);  // which remembers nothing
    EXPECT_NEAR(Share(battle.Mine(1)), 1, 0.001f);
}

TEST_F(SavedStatesTest, TheMatrixWearsOutWhoeverJoinsLate) {
    auto matrix = std::make_shared<MatrixMode>();
    matrix->listHeroes = {State("first", 0.5f, 70)};
    matrix->hpStatus = 0.8f;
    matrix->manaStatus = 20;
    me->Data.KeyMatrix.matrix = matrix;
    Begin(GameMode::MATRIX);
    EXPECT_NEAR(Share(battle.Mine(0)), 0.5f, 0.01f);
    EXPECT_NEAR(Share(battle.Mine(1)), 0.8f, 0.01f);
    EXPECT_EQ(battle.Mine(1)->Fury(), 20);
}

TEST_F(SavedStatesTest, HeroesFallenAtACastleCannotFightThere) {
    auto castles = std::make_shared<CastleLordInfo>();
    castles->castleLordAtkData[1][0] = State("first", 0.5f, 0);
    me->Data.KeyCastleLord.castleLordInfo = castles;
    GameManager::instance->setup.team = 1;
    const Saved fallen = State("enemy", 0, 0);
    fallen->status = HeroStatus::DIED;
    GameManager::instance->setup.opponentCastleDefenseList[1][0] = fallen;
    Begin(GameMode::CASTLE_LORD);
    EXPECT_NEAR(Share(battle.Mine(0)), 0.5f, 0.01f);
    EXPECT_TRUE(battle.Enemy()->IsDied());
    EXPECT_TRUE(battle.Game().chessBoard->IsFreeGrid(ChessBoardHexagon::ENEMY_FORMATION[0]));
    battle.Run(4.2f);
    EXPECT_EQ(battle.Game().battleResult, BattleResult::WIN) << "nobody is left to fight";
}

}  // namespace
}  // namespace talvenor
