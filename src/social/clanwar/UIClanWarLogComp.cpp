#include "social/clanwar/UIClanWarLogComp.h"

#include "battle/presentation/PopupBattleStatistics.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanWar.h"
#include "social/UIPlayerInfoComp.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIClanWarLogComp, MEMBERS(playerComp, opponentComp, txtTimeLog),
         Operation<&Self::OnClickedShowLog>().Button());

void UIClanWarLogComp::LoadUI(std::shared_ptr<ClanWarLog> battle) {
    log = std::move(battle);
    if (!log->playerAtk || !log->playerDef) return LogError("opponent or player null");
    const bool isAttack = log->isPlayerAttack, hasAttackerWon = log->battleLog && log->battleLog->isPlayerWin;
    playerComp->LoadWarLog(isAttack ? *log->playerAtk : *log->playerDef, isAttack == hasAttackerWon,
                           isAttack);
    opponentComp->LoadWarLog(isAttack ? *log->playerDef : *log->playerAtk, isAttack != hasAttackerWon,
                             !isAttack);
    txtTimeLog->SetText(log->battleLog ? GameUtils::GetStringTimeByTotalSecondsForChat(
                                             UtcTime::CurrentSeconds() - log->battleLog->time)
                                       : "");
}

/// Returns the battle's log as the player's clan sees it. The stored log is the attacker's, so it is turned
/// round if the clan has defended.
static std::shared_ptr<PFBattleLogInfo> ToClanPerspective(const ClanWarLog& log) {
    auto seen = std::make_shared<PFBattleLogInfo>(*log.battleLog);
    const ClanPlayer& opponent = log.isPlayerAttack ? *log.playerDef : *log.playerAtk;
    seen->opponentId = opponent.playFabId;
    seen->opponentName = opponent.displayName;
    if (log.isPlayerAttack) return seen;
    seen->isPlayerWin = !seen->isPlayerWin;
    std::swap(seen->playerStatistics, seen->opponentStatistics);
    return seen;
}

void UIClanWarLogComp::OnClickedShowLog() {
    if (!log || !log->battleLog || !log->playerAtk || !log->playerDef) return;
    const ClanPlayer& mate = log->isPlayerAttack ? *log->playerAtk : *log->playerDef;
    OpenDialog<PopupBattleStatistics>({.gameMode = GameMode::CLAN_WAR,
                                       .battleLog = ToClanPerspective(*log),
                                       .playerName = std::string(PublicPlayer::Of(mate).ShownName())});
}

}  // namespace talvenor
