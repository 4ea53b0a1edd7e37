#include "OwnItemsTest.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/modes/DungeonMode.h"
#include "modes/PopupAdvanceBattle.h"
#include "modes/dungeon/PopupChooseRune.h"

namespace talvenor::backend {

/// A player who can choose between two ways in the dungeon.
struct DungeonBattleTest : OwnItemsTest {
    void SetUp() override {
        OwnItemsTest::SetUp();
        Change([](StoredPlayer& player) {
            DungeonMode run;
            run.nextNode = std::make_shared<PFDungeonNode>();
            run.nextNode->node = 3;
            run.nextNode->nodeLeft = DungeonNodeType::NORMAL_BATTLE;
            run.nextNode->nodeRight = DungeonNodeType::ELITE_BATTLE;
            for (auto* enemies : {&run.nextNode->listEnemiesNormal, &run.nextNode->listEnemiesHard})
                *enemies = {std::make_shared<BattleHeroInfo>(BattleHeroInfo{.idx = 1, .id = 2, .level = 1})};
            player.SetSection(run);
        });
    }
    std::shared_ptr<PFDungeonNode> Node() { return Me().Data.KeyGameMode.DungeonMode->nextNode; }
    PopupAdvanceBattle& Look(bool isLeft = true) {
        return Open<PopupAdvanceBattle>(
            UIDialogName::PopupAdvanceBattle,
            PopupAdvanceBattle::Param{.title = "A fight", .nodeInfo = Node(), .isLeftNode = isLeft});
    }
    /// Wins the fight on a way that the player has chosen before.
    void Win(bool isLeft) {
        Change([&](StoredPlayer& player) {
            player.Edit<DungeonMode>([&](auto& run) { run.nextNode->nodeChosen = isLeft ? 0 : 1; });
        });
        TapTwice(Look(isLeft).btnAdvance);
        ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
        Loop::Run(0.5);
        Tap(&TeamSetup()->btnFight->Owner());
        ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
        GameManager::instance->Decide(BattleResult::WIN);
        ASSERT_TRUE(Wait([&] { return Result(); }));
    }
    static std::string Caption(const PopupAdvanceBattle& dialog) {
        return std::string(std::string_view(dialog.btnAdvance->Owner().Get<Label>()->GetText()));
    }
};

TEST_F(DungeonBattleTest, AWayIsChosenOnceAndThenTheTeamIsSetUp) {
    PopupAdvanceBattle& choice = Look();
    EXPECT_EQ(Caption(choice), Translate("UI_ADVANCE"));
    TapTwice(choice.btnAdvance);
    ASSERT_TRUE(HasClosed(choice));
    EXPECT_EQ(Node()->nodeChosen, 0);
    EXPECT_FALSE(Question().isShown());

    PopupAdvanceBattle& battle = Look();
    EXPECT_EQ(Caption(battle), Translate("UI_BATTLE"));
    TapTwice(battle.btnAdvance);
    ASSERT_TRUE(Wait([&] { return TeamSetup(); }));
    EXPECT_EQ(GameManager::instance->setup.gameMode, GameMode::DUNGEON);
    EXPECT_EQ(GameManager::instance->setup.listEnemies.at(0)->id, 2);

    // At midnight another run takes the place of this one.
    PopupSetupTeam& team = *TeamSetup();
    Change([](StoredPlayer& player) {
        player.Edit<DungeonMode>([](auto& run) { run.nextNode->nodeChosen = -1; });
    });
    team.OnClickedBattle();
    EXPECT_TRUE(HasClosed(team));
}

/// Analytics report how many defeats came before a victory. Victories at ordinary nodes aren't reported.
TEST_F(DungeonBattleTest, UnreportedVictoriesDontEndARowOfDefeats) {
    Preferences::SetInt("retryDungeon", 2);
    Win(true);
    EXPECT_EQ(Preferences::GetInt("retryDungeon"), 2);
}

TEST_F(DungeonBattleTest, AWoundedHeroKeepsWoundsAndFuryAndWinsARune) {
    BattleHeroInfo hero = Me().GetBattleHeroInfo(*Me().Inventory.FindFromItemClass("Hero")[0]);
    hero.idx = 0;
    hero.hpPercent = 0.5f;
    hero.mana = 40;
    Change([&](StoredPlayer& player) {
        player.Edit<DungeonMode>(
            [&](auto& run) { run.listHeroes = {std::make_shared<BattleHeroInfo>(hero)}; });
    });
    Win(false);
    const auto run = backend->Game().Players().Find(Me().PlayerId)->Section<DungeonMode>();
    ASSERT_FALSE(run.listHeroes.empty());
    EXPECT_NEAR(run.listHeroes[0]->hpPercent, 0.5f, 0.2f);
    EXPECT_GE(run.listHeroes[0]->mana, 40);
    Tap(&Result()->txtResult->Owner());
    EXPECT_TRUE(Wait([&] { return Front<PopupChooseRune>(); }));
}

}  // namespace talvenor::backend
