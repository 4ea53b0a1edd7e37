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

void UIClanWarLogComp::OnClickedShowLog() {
    if (!log || !log->battleLog || !log->playerAtk || !log->playerDef) return;
    const bool isAttack = log->isPlayerAttack;
    const auto name = [](const ClanPlayer& player) {
        return std::string(PublicPlayer{.name = player.displayName}.ShownName());
    };
    OpenDialog<PopupBattleStatistics>({.gameMode = GameMode::CLAN_WAR,
                                       .battleLog = log->battleLog,
                                       .playerName = name(isAttack ? *log->playerAtk : *log->playerDef),
                                       .enemyName = name(isAttack ? *log->playerDef : *log->playerAtk),
                                       .isPlayerAtk = isAttack});
}

}  // namespace talvenor
