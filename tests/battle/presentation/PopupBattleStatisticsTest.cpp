#include <gtest/gtest.h>

#include "app/DialogPreview.h"
#include "battle/presentation/BattleStatInfoComp.h"
#include "battle/presentation/PopupBattleStatistics.h"
#include "engine/ui/Box.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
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
    log->playerStatistics = {Hero(1, 100), Hero(kSuperMech, 10), Hero(2, 500)};
    log->opponentStatistics = {Hero(3, 1000)};
    dialog->Take(PopupBattleStatistics::Param{.gameMode = GameMode::ARENA, .battleLog = log}, false);
    dialog->Shown();
    std::vector<int> heroes;
    for (const auto& row : dialog->player_content->GetAllInChildren<BattleStatInfoComp>())
        heroes.push_back(row->heroTierComp->heroId);
    EXPECT_EQ(heroes, (std::vector{2, kSuperMech, 1}));
    const auto best = dialog->player_content->GetInChildren<BattleStatInfoComp>();
    EXPECT_TRUE(best->pnlMVP->IsActive());
    EXPECT_FLOAT_EQ(best->img_fill[BattleStatInfoComp::DAMAGE]->GetBox().AnchorMax().x, 0.5f);
    EXPECT_FALSE(best->img_fill[BattleStatInfoComp::HEAL]->Owner().IsActive());
}

}  // namespace
}  // namespace talvenor
