#include "social/friends/FriendlyBattle.h"

#include "battle/BattleMode.h"
#include "battle/board/ArenaManager.h"
#include "battle/flow/BattleReport.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/ItemGrid.h"
#include "pvp/STArenaState.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

static void SetUp(const PublicPlayer& opponent, const HeroTeam& team, const PFDataManager::Tree& tree) {
    UIDialogManager::Instance().HideAllActiveDialogs();  // a clan's card would lie over the board
    PopupSetupTeam::Open({.gameMode = GameMode::FRIENDLY_BATTLE,
                          .opponentId = opponent.id,
                          .opponentName = opponent.ShownName(),
                          .opponentLevel = opponent.level,
                          .opponentAvatar = opponent.avatar,
                          .opponentFrame = opponent.frame,
                          .opponentHeroes = team,
                          .opponentTree = tree});
}

static void FetchTeamAndSetUp(const PublicPlayer& opponent, const Ref<Object>& visit, GameMode mode) {
    UIManager::Instance().ShowLoading(visit);
    PFDataManager::Instance().FetchPlayerBattleData(
        opponent.id, mode, [=](const HeroTeam& team, const auto& tree) {
            UIManager::Instance().HideLoading(visit);
            if (!visit) return;
            if (!team.empty()) return SetUp(opponent, team, tree);
            if (mode == GameMode::ARENA) return FetchTeamAndSetUp(opponent, visit, GameMode::CAMPAIGN);
            LogError("List Heroes Opponent Null. Double check arena formation data!");
            ShowFloatingText("UI_LIST_HEROES_OPPONENT_EMPTY");
        });
}

void FriendlyBattle::Open(const PublicPlayer& opponent, const Ref<Object>& visit) {
    FetchTeamAndSetUp(opponent, visit, GameMode::ARENA);
}

/// These battles aren't reported to a server.
static const BattleMode kFriendly{
    {.mode = GameMode::FRIENDLY_BATTLE,
     .setupState = MakeState<STArenaState>,
     .begin = [](auto&, auto& started) { started(true); },
     .scenery = ArenaManager::IDMapColiseum,
     .report = [](auto& report,
                  auto& battle) { report.End(BattleReport::ShowResult(BattleReport::ResultOf(battle))); },
     .showResult = [](auto& dialog) { dialog.itemGrid->Owner().SetActive(false); }}};

}  // namespace talvenor
