#include <gtest/gtest.h>

#include "app/DialogPreview.h"
#include "battle/presentation/BattleStatInfoComp.h"
#include "battle/presentation/PopupBattleStatistics.h"
#include "engine/text/Translate.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "support/EngineTest.h"
#include "ui/UIManager.h"
#include "ui/widgets/HeroTierComp.h"

namespace talvenor {
namespace {

std::shared_ptr<BattleStatisticsHeroData> Hero(int id, int damage) {
    return std::make_shared<BattleStatisticsHeroData>(
        BattleStatisticsHeroData{.heroId = id, .level = 1, .dealDamage = damage});
}

struct PopupBattleStatisticsTest : EngineTest {};

TEST_F(PopupBattleStatisticsTest, ComparesBothTeams) {
    constexpr int kSuperMech = 65;
    ASSERT_TRUE(DialogPreview::Open("PopupBattleStatistics"));
    const auto dialog = UIManager::Instance().GetTopDialogShowing().As<PopupBattleStatistics>();
    ASSERT_TRUE(dialog);
    const auto log = std::make_shared<PFBattleLogInfo>();
    log->opponentId = "ann";
    log->opponentName = "Ann";
    log->playerStatistics = {Hero(1, 100), Hero(kSuperMech, 10), Hero(2, 500)};
    log->opponentStatistics = {Hero(3, 1000)};
    log->playerStatistics[2]->takeDamage = 30;
    log->opponentStatistics[0]->takeDamage = 120;
    log->opponentStatistics[0]->heal = 70;
    dialog->Take(PopupBattleStatistics::Param{.gameMode = GameMode::ARENA, .battleLog = log}, false);
    dialog->Shown();
    std::vector<int> heroes;
    for (const auto& row : dialog->player_content->GetAllInChildren<BattleStatInfoComp>())
        heroes.push_back(row->heroTierComp->heroId);
    EXPECT_EQ(heroes, (std::vector{2, kSuperMech, 1}));
    const auto best = dialog->player_content->GetInChildren<BattleStatInfoComp>();
    EXPECT_TRUE(best->pnlMVP->IsActive());
    EXPECT_FLOAT_EQ(best->img_fill[BattleStatInfoComp::DAMAGE]->GetBox().AnchorMax().x, 0.5f);
    EXPECT_FLOAT_EQ(best->img_fill[BattleStatInfoComp::DEFENSE]->GetBox().AnchorMax().x, 0.25f);
    EXPECT_EQ(best->txt_stat[BattleStatInfoComp::DAMAGE]->GetText(), "500");
    EXPECT_EQ(best->txt_stat[BattleStatInfoComp::DEFENSE]->GetText(), "30");
    EXPECT_FALSE(best->img_fill[BattleStatInfoComp::HEAL]->Owner().IsActive());
    const auto enemy = dialog->opp_content->GetInChildren<BattleStatInfoComp>();
    EXPECT_EQ(enemy->txt_stat[BattleStatInfoComp::HEAL]->GetText(), "70");
    EXPECT_FLOAT_EQ(enemy->img_fill[BattleStatInfoComp::DAMAGE]->GetBox().AnchorMin().x, 0)
        << "the bars of both sides begin in the middle";
    EXPECT_EQ(dialog->txtEnemyName->GetText(), "Ann");
    for (const bool isWon : {false, true}) {
        log->isPlayerWin = isWon;
        dialog->Shown();
        EXPECT_EQ(dialog->txtPlayerResult->GetText(), Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"));
        EXPECT_EQ(dialog->txtOpponentResult->GetText(), Translate(isWon ? "UI_DEFEAT" : "UI_VICTORY"));
        EXPECT_EQ(dialog->imgBGPlayer->GetColor() == Theme::ColorOf("goldLow"), isWon);
        EXPECT_EQ(dialog->imgBGOpponent->GetColor() == Theme::ColorOf("goldLow"), !isWon);
    }
}

}  // namespace
}  // namespace talvenor
