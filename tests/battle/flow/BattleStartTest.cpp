#include <gtest/gtest.h>

#include "battle/BattleSignals.h"
#include "battle/Death.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/SavedStates.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "support/Battle.h"

namespace talvenor {

TEST(BattleStart, LetsBothSidesWalkInBeforeTheFight) {
    Battle battle({Dummy()}, {Dummy()});
    GameManager& game = battle.Game();
    static int begun;  // the handler outlives the test
    begun = 0;
    Messages::Of(MessageType::OnBattlePhase).Add([] { ++begun; });
    game.BeginPreparation();
    battle.Run(1);
    EXPECT_TRUE(game.IsPreparePhase());
    game.BeginPreparation();  // begins anew, and cancels the first start
    battle.Run(3.5f);
    EXPECT_EQ(begun, 0);
    const Vector3 cell = BoardGeometryHexagon::KPointFromGrid(ChessBoardHexagon::ENEMY_FORMATION[0]);
    EXPECT_EQ(battle.Enemy()->Position(), cell);
    battle.Run(3);
    EXPECT_EQ(begun, 1);
    EXPECT_EQ(game.intCountdown, 88);
    EXPECT_EQ(battle.errors, "");
}

TEST(BattleStart, AssassinsLeapBehindTheLines) {
    Battle battle({Hero("Akyla"), Dummy()}, {Dummy(), Dummy(), Dummy(), Dummy()});
    ASSERT_TRUE(battle.Mine()->IsClass(EClass::Assassin));
    battle.Game().BeginPreparation();
    battle.Run(3.9f);
    const Vector2Int cell = battle.Mine()->GridPoint();
    EXPECT_TRUE(ChessBoardHexagon::IsGridEnemy(cell)) << cell.x << ", " << cell.y;
    EXPECT_LT(Distance(battle.Mine()->Position(), BoardGeometryHexagon::KPointFromGrid(cell)), 0.3f);
    EXPECT_EQ(battle.Mine(1)->GridPoint(), ChessBoardHexagon::PLAYER_FORMATION[1]);
    EXPECT_EQ(battle.errors, "");
}

TEST(BattleStart, AssassinsLeapAtNobodyWhoFellInAnEarlierFight) {
    Battle battle({Hero("Akyla"), Dummy()}, {Dummy(), Dummy(), Hero("Akyla"), Dummy()});
    battle.Game().BeginPreparation();
    for (const size_t fallen : {0, 2, 3}) SavedStates::SetHp(*battle.Enemy(fallen), 0);
    battle.Run(3.9f);
    EXPECT_EQ(battle.Mine()->Controller().target(), Ref<IDamagedAble>(battle.Enemy(1)));
    EXPECT_EQ(battle.Enemy(2)->GridPoint(), ChessBoardHexagon::ENEMY_FORMATION[2])
        << "nor do they themselves";
}

TEST(BattleStart, AFightGoesOnIfTheLastUnitRevives) {
    Battle battle({Dummy()}, {Dummy()});
    static int asked;
    asked = 0;
    Death::_Before.push_back([](const Ref<BaseCharacter>& unit, bool& dies) {
        if (asked++ > 0) return;
        unit->ImResurrected();
        unit->SetCurrentHp(1);
        dies = false;
    });
    const auto kill = [&] { battle.Enemy()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure}); };
    kill();
    EXPECT_TRUE(battle.Game().IsBattlePhase());
    kill();
    EXPECT_EQ(battle.Game().battleResult, BattleResult::WIN);
}

TEST(BattleStart, AResetClearsTheBoardForAnotherBattle) {
    Battle battle({Dummy()}, {Dummy()});
    GameManager& game = battle.Game();
    game.setup.gameMode = GameMode::ARENA;
    battle.Enemy()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    static BattleResult told;
    told = BattleResult::NONE;
    Messages::Of(MessageType::OnResetGame).Add([](const ResetParam& ended) { told = ended.result; });
    game.ResetGame();
    EXPECT_EQ(told, BattleResult::WIN);
    EXPECT_EQ(game.gamePhase(), GamePhase::NONE);
    EXPECT_TRUE(game.heroesManager->listHeroOnBoard.empty());
    EXPECT_EQ(battle.errors, "");
}

TEST(BattleStart, TheNextTeamsFightAfterTheFirst) {
    Battle battle({Dummy()}, {Dummy()});
    GameManager& game = battle.Game();
    const auto me = std::make_shared<ClientDataPlayer>("me");
    me->Inventory.Set(std::make_shared<ItemInstance>(ItemInstance{"kha", "hero_Kha", "Hero"}));
    SetPlayerMe(me);
    constexpr int kKha = 2, kHaze = 6, kDurin = 1;
    const auto enemy = [](int id) {
        return HeroTeam{{0, std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = id, .level = 1})}};
    };
    game.setup = {.gameMode = GameMode::TOURNAMENT,
                  .teams = {{1, {{3, {.id = kKha, .instanceId = "kha"}}}}},
                  .opponentTeam = {enemy(kDurin), enemy(kHaze)}};
    battle.Enemy()->OnTakeSkillDamage({.amount = 1e8f, .type = DamageType::Pure});
    game.ResetToNextTeamBattle(1);
    EXPECT_TRUE(game.IsPreparePhase());
    EXPECT_EQ(game.setup.team, 1);
    std::vector<int> fighters;
    for (const auto& unit : game.heroesManager->listHeroOnBoard)
        if (unit) fighters.push_back(unit->Id());
    EXPECT_EQ(fighters, (std::vector{kHaze, kKha}));
    battle.Run(4.5f);
    EXPECT_TRUE(game.IsBattlePhase());
    EXPECT_EQ(battle.errors, "");

    game.setup.gameMode = GameMode::ARENA;  // which has no second battle
    game.ResetToNextTeamBattle(1);
    EXPECT_EQ(game.gamePhase(), GamePhase::NONE);
    SetPlayerMe(nullptr);
}

// Other players and servers may send any team, even a broken one.
TEST(BattleStart, ABrokenTeamFightsAsFarAsItGoes) {
    Battle battle({Dummy()}, {Dummy()});
    GameManager& game = battle.Game();
    game.ResetGame();
    const auto hero = [](int id) { return std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = id}); };
    constexpr int kNobody = 9999;
    UnitLoader::LoadEnemyFromList(
        HeroTeam{{-1, hero(1)}, {0, nullptr}, {1, hero(kNobody)}, {2, hero(1)}, {7, hero(2)}});
    EXPECT_EQ(game.heroesManager->listHeroOnBoard.size(), 2u);
    game.heroesManager->DestroyGameObjectByGameTag("Enemy");
    game.BeginPreparation();
    battle.Run(4.1f);
    EXPECT_EQ(game.battleResult, BattleResult::WIN) << "against nobody";
}

}  // namespace talvenor
