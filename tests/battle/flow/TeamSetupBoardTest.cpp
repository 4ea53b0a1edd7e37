#include <gtest/gtest.h>

#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/AIController.h"
#include "data/Me.h"
#include "engine/Loop.h"
#include "engine/core/Messages.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/ChooseHeroInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/SavedTeams.h"
#include "model/modes/DungeonMode.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

/// The board between two battles, with a player who owns three heroes.
struct TeamSetupBoardTest : testing::Test {
    TeamSetupBoardTest() {
        for (int id : {1, 2, 3}) {
            auto item = std::make_shared<ItemInstance>();
            item->ItemInstanceId = "hero" + std::to_string(id);
            item->ItemId = GameConfigManager::configHero->GetConfigRecordById(id)->catalogId;
            item->ItemClass = "Hero";
            item->SetInt("lv", 10 * id);
            me->Inventory.Set(item);
        }
        SetPlayerMe(me);
        battle.Game().ResetGame();
        battle.Game().heroesManager->ClearAll();
        Loop::Frame(0.02);
    }
    ~TeamSetupBoardTest() override { SetPlayerMe(nullptr); }

    static void Choose(int id, bool contains) {
        Messages::Send(
            MessageType::OnClickedChooseHero,
            ChooseHeroInfo{
                .heroId = id, .heroInstanceId = "hero" + std::to_string(id), .contains = contains});
    }
    Ref<BaseCharacter> Unit(int id) const {
        for (const Ref<AIController>& unit : battle.Game().heroesManager->listHeroOnBoard)
            if (unit && unit->Id() == id) return unit->Character();
        return nullptr;
    }
    static Formation& Team() { return GameManager::instance->setup.Team(); }

    Battle battle{{Dummy()}, {Dummy()}};
    std::shared_ptr<ClientDataPlayer> me = std::make_shared<ClientDataPlayer>("me");
};

TEST_F(TeamSetupBoardTest, AHeroTakesTheFirstFreePlaceAndLeavesItAgain) {
    Team()[0] = {.id = 7};
    Team()[1] = {.id = 8};
    Team()[3] = {.id = 9};
    Choose(2, false);
    ASSERT_TRUE(Unit(2));
    EXPECT_EQ(Unit(2)->GridPoint(), Vector2Int(3, 2));
    EXPECT_EQ(Unit(2)->level, 20);
    EXPECT_EQ(Team()[2].instanceId, "hero2");

    Messages::Send(MessageType::OnHeroLevelUpSuccess, Text("hero2"), 21);
    EXPECT_EQ(Unit(2)->level, 21);
    Messages::Send(MessageType::UpdateHeroListMessage, {});
    EXPECT_EQ(Unit(2)->level, 20) << "what the player's data say";

    Choose(2, true);
    Loop::Frame(0.02);
    EXPECT_FALSE(Unit(2));
    EXPECT_FALSE(Team().Contains(2));
    EXPECT_FALSE(battle.Game().chessBoard->IsPieceOnGridPoint({3, 2}));

    Choose(1, false);
    battle.Game().BeginPreparation();
    Choose(3, false);
    Choose(1, true);
    EXPECT_FALSE(Unit(3)) << "the battle has begun";
    EXPECT_TRUE(Unit(1));
    EXPECT_EQ(battle.errors, "");
}

TEST_F(TeamSetupBoardTest, AReturnedMercenaryLeavesTheTeam) {
    Team() = {{0, {.id = 1, .instanceId = "Mercenary-friend-hero_Kha"}},
              {1, {.id = 2, .instanceId = "hero2"}}};
    UnitLoader::LoadPlayerHeroes(GameManager::instance->setup, false);
    EXPECT_FALSE(Team().Contains(0));
    EXPECT_TRUE(Unit(2));
    EXPECT_EQ(battle.errors, "");
}

TEST_F(TeamSetupBoardTest, ARunRemembersWhoDiedAndWhoIsHurt) {
    const auto run = std::make_shared<DungeonMode>();
    run->listHeroes = {
        std::make_shared<BattleHeroInfo>(
            BattleHeroInfo{.id = 1, .instanceId = "hero1", .hpPercent = 0, .status = HeroStatus::DIED}),
        std::make_shared<BattleHeroInfo>(
            BattleHeroInfo{.id = 2, .instanceId = "rented", .hpPercent = 0, .status = HeroStatus::DIED}),
        std::make_shared<BattleHeroInfo>(BattleHeroInfo{.id = 2, .instanceId = "hero2", .hpPercent = 0.5f})};
    me->Data.KeyGameMode.DungeonMode = run;
    battle.Game().setup.gameMode = GameMode::DUNGEON;
    me->Data.KeyFormation.sub5->l = {{0, "hero1"}, {5, "hero2"}};
    Messages::Send(MessageType::OnSelectSubFormation, 4);
    EXPECT_FALSE(Unit(1));
    ASSERT_TRUE(Unit(2));
    EXPECT_NEAR(Unit(2)->CurrentHp() / static_cast<float>(Unit(2)->MaxHP()), 0.5f, 0.01f);

    Messages::Send(MessageType::OnClearHeroFormation);
    EXPECT_TRUE(Team().empty());
    EXPECT_FALSE(Unit(2));
    EXPECT_EQ(battle.errors, "");
}

}  // namespace
}  // namespace talvenor
