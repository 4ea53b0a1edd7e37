#include "app/DialogPreview.h"
#include "battle/presentation/PopupBattleStatistics.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "engine/values/DateTime.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigClan.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanWar.h"
#include "model/social/MasterClan.h"
#include "social/UILeaderboardComp.h"
#include "social/UIPlayerInfoComp.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/PopupClanWar.h"
#include "social/clanwar/UIClanWarHallOfFameComp.h"
#include "social/clanwar/UIClanWarInfoLeague.h"
#include "social/clanwar/UIClanWarLeaderboard.h"
#include "social/clanwar/UIClanWarLog.h"
#include "social/clanwar/UIClanWarLogComp.h"
#include "support/EngineTest.h"
#include "support/TestScreens.h"
#include "ui/UIManager.h"

namespace talvenor {

using Manager = ClientClanManager;

/// The boards of the dialog with its sample war.
struct WarBoardsTest : EngineTest {
    PopupClanWar* dialog = nullptr;

    WarBoardsTest() {
        Clock::SetUtcNow(DateTime::Of(2024, 5, 1, 12));  // a day of battle
        EXPECT_TRUE(DialogPreview::Open("PopupClanWar"));
        dialog = static_cast<PopupClanWar*>(UIManager::Instance().GetTopDialogShowing().Get());
    }
    ~WarBoardsTest() override {
        Loop::Reset();
        Clock::SetUtcNow({});
    }

    /// Returns the texts of a label in all rows that are seen.
    template <class Row>
    static std::vector<std::string> Seen(const Ref<SceneObject>& list, Ref<Label> Row::*label) {
        std::vector<std::string> texts;
        for (const Ref<Row>& row : list->GetAllInChildren<Row>(true))
            if (row->Owner().IsActive()) texts.emplace_back(((*row).*label)->GetText());
        return texts;
    }
};

TEST_F(WarBoardsTest, TheOwnClanStaysInSightWhereverItStands) {
    dialog->OnClickedLeaderboard();
    auto& board = *dialog->boardLeaderboard->GetInChildren<UIClanWarLeaderboard>();
    const auto clan = [](const char* id, int points) {
        return std::make_shared<ClanLeaderboard>(
            ClanLeaderboard{.id = id, .name = id, .conquestPoint = points});
    };
    Manager::myClan->sharedInfo->id = "ours";
    Manager::myClan->clanWar->seasonPoint = 70;
    const auto mine = [&] {
        return board.myClanLeaderboard->txt_idx->GetText() + " " +
               board.myClanLeaderboard->txt_progress->GetText();
    };
    EXPECT_FALSE(board.myClanLeaderboard->Owner().IsActive());
    board.ShowClans({clan("first", 900), clan("ours", 80)});
    EXPECT_EQ(mine(), "2 80");
    board.ShowClans({clan("first", 900)});
    EXPECT_EQ(mine(), "-- 70");

    std::string medals;
    board.ShowClans({clan("a", 4), clan("b", 3), clan("c", 2), clan("d", 1)});
    for (const auto& row : board.contentLeaderboard->GetAllInChildren<UILeaderboardComp>())
        medals += row->img_rank->Owner().IsActive() ? '*' : '-';
    EXPECT_EQ(medals, "***-");

    board.ShowSeasons({{3, {clan("a", 1)}}, {1, {clan("b", 1)}}, {2, {clan("c", 1)}}});
    EXPECT_EQ(Seen(board.contentHallOfFame, &UIClanWarHallOfFameComp::txtSeason),
              (std::vector<std::string>{"Season 3", "Season 2", "Season 1"}));
}

TEST_F(WarBoardsTest, EachFightHasAWinnerAndEachLeagueItsPrice) {
    const auto row = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/UIClanWarResultComp"))
                         ->Get<UIClanWarResultComp>();
    const struct {
        BattleResult result;
        const char *text, *color;
    } cases[] = {{BattleResult::WIN, "UI_CLAN_WAR_RESULT_VICTORY", "gold"},
                 {BattleResult::LOSE, "UI_CLAN_WAR_RESULT_DEFEAT", "missing"},
                 {BattleResult::NONE, "UI_CLAN_WAR_RESULT_DRAW", "faint"}};
    for (const auto& [result, text, color] : cases) {
        ClanWarResult fight;
        fight.result = result;
        row->LoadUI(fight);
        EXPECT_EQ(row->txtBattleResult->GetText(), Translate(text));
        EXPECT_EQ(row->txtBattleResult->GetColor(), Theme::ColorOf(color)) << text;
    }
    Manager::myClan->clanWar->totalConquestPoint = ConfigClanWar::ClanWarLeagueConfig()[1].conquestPoint;
    dialog->OnClickedLeague();
    const auto& board = *dialog->boardLeague->GetInChildren<UIClanWarInfoLeague>();
    const auto leagues = Seen(board.contentLeague, &UIClanWarLeagueRow::txt_League);
    ASSERT_GT(leagues.size(), 2u);
    EXPECT_EQ(leagues.back(), Translate("UI_LEAGUE_1")) << "the best one is on top";
    EXPECT_EQ(board.myClanLeague->txt_League->GetText(), leagues[leagues.size() - 2]);
}

/// In the sample each tower has one defender.
TEST_F(WarBoardsTest, MembersAreListedByTowerAlsoThoseWhoHaveNotFought) {
    dialog->OnClickedWarLog();
    auto& log = *dialog->boardWarLog->GetInChildren<UIClanWarLog>();
    auto& towers = Manager::myClan->clanWar->listTowerDefenseStatus;
    towers[2][0]->memberAssigned = nullptr;
    const auto fighter = towers[3][0]->memberAssigned;
    log.ShowMembers({std::make_shared<ClanWarMemberStatus>(ClanWarMemberStatus{.tower = 3,
                                                                               .defBase = 1,
                                                                               .memberAssigned = fighter,
                                                                               .conquestPoint = 50,
                                                                               .numWinAtk = 4,
                                                                               .maxConquestPoint = 100})});
    EXPECT_EQ(Seen(log.contentMemberStatus, &UIClanWarLogTower::txtTowerName).size(), 5);
    using Row = UIClanWarLogMemberStatusComp;
    EXPECT_EQ(Seen(log.contentMemberStatus, &Row::txtConquestStatus),
              (std::vector<std::string>{"200/200", "50/100", "200/200", "200/200", "0/200"}));
    EXPECT_EQ(Seen(log.contentMemberStatus, &Row::txtWinAttack),
              (std::vector<std::string>{"0", "4", "0", "0", "0"}));
    log.ShowMembers(kEmpty);
    EXPECT_TRUE(Seen(log.contentMemberStatus, &UIClanWarLogTower::txtTowerName).empty());
}

/// The log is written from the attacker's side.
TEST_F(WarBoardsTest, TheLogOfADefenceShowsTheDefendersSide) {
    const auto hero = [](int id) {
        return std::make_shared<BattleStatisticsHeroData>(BattleStatisticsHeroData{.heroId = id});
    };
    const auto battle = std::make_shared<PFBattleLogInfo>(
        PFBattleLogInfo{.isPlayerWin = true, .playerStatistics = {hero(1)}, .opponentStatistics = {hero(3)}});
    const auto row =
        SceneObject::Copy(Resources::Load<SceneObject>("Widgets/UIClanWarLogComp"))->Get<UIClanWarLogComp>();
    const struct {
        bool isAttack, hasAttackerWon;
        const char *mine, *theirs;
    } cases[] = {{true, true, "Ann: UI_SUCCESS_ATTACK", "Bob: UI_FAILED_DEFENSE"},
                 {true, false, "Ann: UI_FAILED_ATTACK", "Bob: UI_SUCCESS_DEFENSE"},
                 {false, false, "Bob: UI_SUCCESS_DEFENSE", "Ann: UI_FAILED_ATTACK"},
                 {false, true, "Bob: UI_FAILED_DEFENSE", "Ann: UI_SUCCESS_ATTACK"}};
    for (const auto& [isAttack, hasAttackerWon, mine, theirs] : cases) {
        battle->isPlayerWin = hasAttackerWon;
        row->LoadUI(std::make_shared<ClanWarLog>(
            ClanWarLog{.playerAtk = std::make_shared<ClanPlayer>(ClanPlayer{.displayName = "Ann"}),
                       .playerDef = std::make_shared<ClanPlayer>(ClanPlayer{.displayName = "Bob"}),
                       .battleLog = battle,
                       .isPlayerAttack = isAttack}));
        for (const auto& [side, expected] : {std::pair(row->playerComp, mine), {row->opponentComp, theirs}}) {
            const std::string text = expected;
            EXPECT_EQ(side->TextDisplayName->GetText(), text.substr(0, 3));
            EXPECT_EQ(side->txt_custom->GetText(), Translate(text.substr(5))) << text;
        }
    }
    TestScreens screens;
    row->OnClickedShowLog();
    const auto shown = std::any_cast<PopupBattleStatistics::Param>(screens.parameter);
    EXPECT_EQ(shown.playerName, "Bob");
    EXPECT_EQ(shown.battleLog->opponentName, "Ann");
    EXPECT_FALSE(shown.battleLog->isPlayerWin);
    EXPECT_EQ(shown.battleLog->playerStatistics[0]->heroId, 3);
}

}  // namespace talvenor
