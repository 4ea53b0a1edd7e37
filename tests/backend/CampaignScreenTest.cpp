#include "AtTheScreen.h"
#include "battle/board/ChessManager.h"
#include "data/Me.h"
#include "heroes/collection/PopupHeroInfo.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/SavedTeams.h"
#include "model/rules/GameFormula.h"
#include "modes/EnemyPlaces.h"
#include "modes/campaign/IdleBattleManager.h"
#include "modes/campaign/PopupNodeInfo.h"
#include "ui/GameUtilsTexts.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor::backend {

struct CampaignScreenTest : AtTheScreenTest {
    /// Moves the player to the end of a chapter, whose last battle he has won.
    void StandAtTheEndOfAChapter() {
        ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
        StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
        backend->Game().Change(kept, [&] { kept.statistics["stage"] = 113; });
        ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 113; }));
        Menu()->SetTextStageNode(113);
    }
    bool IsShown(UIDialogName dialog) { return UIDialogManager::Instance().IsDialogActivating(dialog); }
    void ExpectNextChapter() {
        ASSERT_TRUE(Wait([&] { return IsWelcome() && Menu()->Owner().IsShown(); }));
        EXPECT_EQ(Menu()->txtStage->GetText(), "Stage 2-1");
        UIDialogManager::Instance().HideAllActiveDialogs();
        Loop::Run(0.5);
        const IdleBattleManager& scene = *IdleBattleManager::instance;
        EXPECT_TRUE(scene.IsRunning());
        ASSERT_EQ(scene.listPlayer.size(), 2u);
        for (const auto& hero : scene.listPlayer) EXPECT_TRUE(hero->Owner().IsShown() && hero->RunUpdate);
    }
};

TEST_F(CampaignScreenTest, AnOpenDialogDoesNotStopTheWalkToTheNextChapter) {
    StandAtTheEndOfAChapter();
    Tap(&Menu()->btnStartBattle->Owner());
    Tap(&Menu()->btnStartBattle->Owner());  // asks only once
    ASSERT_TRUE(Wait([&] { return !Menu(); }));
    OpenDialog(UIDialogName::PopupBag);  // would stop the heroes at any other time
    ASSERT_TRUE(Wait([&] { return IsShown(UIDialogName::PopupWorldMap); }));
    ASSERT_TRUE(Wait([&] { return !IsShown(UIDialogName::PopupWorldMap); }));
    OpenDialog(UIDialogName::PopupBag);
    ExpectNextChapter();
}

TEST_F(CampaignScreenTest, ACutOnTheWorldMapLeadsToTheNextChapterAllTheSame) {
    StandAtTheEndOfAChapter();
    Tap(&Menu()->btnStartBattle->Owner());
    ASSERT_TRUE(Wait([&] { return IsShown(UIDialogName::PopupWorldMap); }));
    CutTheConnection();
    Answer("UI_RETRY");
    ASSERT_TRUE(Wait([&] { return Me().IsValidConnection() && !IsShown(UIDialogName::PopupWorldMap); }));
    ExpectNextChapter();
}

TEST_F(CampaignScreenTest, AStageWithSeveralTeamsIsWonByAllOfThem) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    StoredPlayer& kept = *backend->Game().Players().Find(Me().PlayerId);
    backend->Game().Change(kept, [&] {
        kept.statistics["stage"] = 3104;
        kept.Edit<CampaignFormation>(SyncEntityName::FORMATION, [&](CampaignFormation& saved) {
            int team = 0;
            for (const char* hero : {"hero_Ares", "hero_Kha", "hero_Fellow"}) {
                kept.AddItem(hero);
                saved.lt[team++] = std::make_shared<ListTeamCampaign>(
                    ListTeamCampaign{Map<int, Text>{{0, kept.FindItem(hero)->ItemInstanceId}}});
            }
        });
    });
    ASSERT_TRUE(Wait([&] { return Me().Statistic.Stage == 3104; }));
    MeetNewHeroes();
    Tap(&Menu()->btnStartBattle->Owner());
    for (int team : {0, 1, 2}) {
        ASSERT_TRUE(Wait([&] { return TeamSetup() && TeamSetup()->state == DialogState::Shown; })) << team;
        EXPECT_TRUE(TeamSetup()->objWinAllBattles->IsShown());
        EXPECT_EQ(GameManager::instance->setup.team, team) << "those who have won are done";
        EXPECT_EQ(kept.Statistic("stage"), 3104);
        Tap(&TeamSetup()->btnFight->Owner());
        ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); })) << team;
        GameManager::instance->ChangeGamePhase(GamePhase::END, BattleResult::WIN);
        ASSERT_TRUE(Wait([&] { return Result(); }));
        Tap(&Result()->txtResult->Owner());
    }
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    EXPECT_GT(kept.Statistic("stage"), 3104);
}

TEST_F(CampaignScreenTest, AnEnemyShowsAllThatHeFightsWith) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    const auto* stage = GameConfigManager::configCampaignChapter->GetConfigById(305);
    OpenDialog<PopupNodeInfo>({stage});
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupNodeInfo>());
    const auto& [slot, enemy] = *stage->listEnemyInfo.begin();
    Front<PopupNodeInfo>()->enemyContent->Owner().GetAllInChildren<HeroTierComp>()[slot]->OnClicked();
    Loop::Run(0.3);
    ASSERT_TRUE(Front<PopupHeroInfo>());
    EXPECT_EQ(Front<PopupHeroInfo>()->txtPower->GetText(),
              GameUtils::MinimizeValue(GameFormula::GetHeroPowerRating(*enemy)));
    EXPECT_FALSE(Front<PopupHeroInfo>()->arrows->IsActive()) << "it isn't the page of a hero to collect";
}

TEST_F(CampaignScreenTest, TheSkirmishMakesRoomForEverythingElse) {
    ASSERT_TRUE(Wait([&] { return IsWelcome(); }));
    Loop::Run(3);
    const auto standing = [] {
        int count = 0;
        const IdleBattleManager& scene = *IdleBattleManager::instance;
        for (const auto* side : {&scene.listPlayer, &scene.listEnemy})
            for (const auto& figure : *side) count += figure && figure->Owner().IsShown();
        return count;
    };
    EXPECT_GT(standing(), 2) << "two heroes, and somebody to fight with";
    OpenDialog(UIDialogName::PopupFastRewards);
    Loop::Run(0.3);
    EXPECT_GT(standing(), 2) << "it is seen around a card";
    UIManager::Instance().HideDialog(UIDialogName::PopupFastRewards);
    OpenDialog(UIDialogName::PopupBattlePass);
    EXPECT_GT(standing(), 2) << "until the page covers it";
    Loop::Run(0.3);
    EXPECT_EQ(standing(), 0);
    UIManager::Instance().HideDialog(UIDialogName::PopupBattlePass);
    Loop::Run(0.5);
    EXPECT_GT(standing(), 1);
    MeetNewHeroes();
    Tap(&Menu()->btnStartBattle->Owner());
    Loop::Run(0.3);
    EXPECT_EQ(standing(), 0) << "the board belongs to the team that is set up";
    Tap(&TeamSetup()->btnFight->Owner());
    ASSERT_TRUE(Wait([&] { return GameManager::instance->IsBattlePhase(); }));
    EXPECT_EQ(standing(), 0);
    GameManager::instance->ForceGotoMainMenu();
    Loop::Run(0.5);
    EXPECT_GT(standing(), 1);
    EXPECT_TRUE(GameManager::instance->heroesManager->listHeroOnBoard.empty());
}

}  // namespace talvenor::backend
