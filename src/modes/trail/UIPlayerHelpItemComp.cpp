#include "modes/trail/UIPlayerHelpItemComp.h"

#include "battle/presentation/PopupBattleStatistics.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/modes/TrailAscensionInfo.h"
#include "modes/trail/TrailBattle.h"
#include "social/friends/PFFriendManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIPlayerHelpItemComp, Extends<PlayerRow>(), MEMBERS(txtFloorRequest),
         Member<&Self::btnHelp, &Self::OnClickedSendHelp>(),
         Member<&Self::btnStatistics, &Self::OnClickedShowBattleStatistics>());

void UIPlayerHelpItemComp::LoadUI(const std::shared_ptr<TrailAscensionPlayerHelpInfo>& info,
                                  bool callsForHelp) {
    if (!info) return;
    playerInfo = info;
    const Text known = PFFriendManager::GetDisplayName(info->playFabId);  // he may have another name by now
    PublicPlayer player{.id = info->playFabId,
                        .name = known.empty() ? info->displayName : known,
                        .server = info->server,
                        .avatar = info->avatar,
                        .frame = info->frame,
                        .level = info->level};
    // Shows when the battle was fought.
    if (info->logInfo && info->logInfo->time > UtcTime::SHIFT_TIME)
        player.status = static_cast<int>(info->logInfo->time - UtcTime::SHIFT_TIME);
    Show(player);
    txtFloorRequest->SetText(Translate("UI_FLOOR_NAME", info->floorToHelp));
    btnHelp->Owner().SetActive(callsForHelp);
    btnStatistics->Owner().SetActive(!callsForHelp && info->logInfo);
}

void UIPlayerHelpItemComp::LoadUI(const std::shared_ptr<PFBattleLogInfo>& log, int floor) {
    LoadUI(std::make_shared<TrailAscensionPlayerHelpInfo>(
               TrailAscensionPlayerHelpInfo{.playFabId = log->opponentId,
                                            .displayName = log->opponentName,
                                            .level = log->opponentLevel,
                                            .avatar = log->avatar,
                                            .frame = log->frame,
                                            .floorToHelp = floor,
                                            .logInfo = log}),
           false);
}

void UIPlayerHelpItemComp::OnClickedSendHelp() {
    if (playerInfo) SetUpTrailBattle(playerInfo->floorToHelp, playerInfo->playFabId);
}

void UIPlayerHelpItemComp::OnClickedShowBattleStatistics() {
    if (!playerInfo || !playerInfo->logInfo) return;
    OpenDialog<PopupBattleStatistics>(
        {.gameMode = GameMode::TRAIL_ASCENSION, .battleLog = playerInfo->logInfo});
}

}  // namespace talvenor
