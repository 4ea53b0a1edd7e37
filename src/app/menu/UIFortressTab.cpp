#include "app/menu/UIFortressTab.h"

#include <string>

#include "assets/audio/SfxManager.h"
#include "battle/BattleSignals.h"
#include "data/DataSignals.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/HeroSignals.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigTower.h"
#include "model/config/GameConfigManager.h"
#include "model/config/GameFeature.h"
#include "model/modes/DungeonMode.h"
#include "model/modes/TowerRace.h"
#include "modes/ModeSignals.h"
#include "modes/tower/UITower.h"
#include "net/NetSignals.h"
#include "platform/UICachedDataManager.h"
#include "pvp/PvpSignals.h"
#include "ui/Afterimage.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UIFortressTab,
         MEMBERS(txtFloor, txt_arena_rank, txtTournamentRank, arenaNotiComp, dungeonNotiComp, bountyNotiComp,
                 dailyChallengeTimerComp, parentUIContent, towerContent), Operation<&Self::OnShowTowerUI>(),
         Operation<&Self::OnBackToParentUI>(), Operation<&Self::OnShowBountyUI>(),
         Operation<&Self::OnShowDungeonUI>(), Operation<&Self::OnShowColosseumUI>(),
         Operation<&Self::OnShowDailyChallengeUI>(), Operation<&Self::OnShowMatrixStageInfo>());

void UIFortressTab::OnShowBountyUI() { OpenDialog(UIDialogName::PopupBountyHunter); }
void UIFortressTab::OnShowDungeonUI() { OpenDialog(UIDialogName::PopupDungeon); }
void UIFortressTab::OnShowColosseumUI() { OpenDialog(UIDialogName::PopupColosseum); }
void UIFortressTab::OnShowDailyChallengeUI() { OpenDialog(UIDialogName::PopupDailyChallenge); }
void UIFortressTab::OnShowMatrixStageInfo() { OpenDialog(UIDialogName::PopupMatrixStageInfo); }

// --- The towers

/// Hides a part of the page. Its image fades out behind the new part, or else the page would be empty for an
/// instant.
static void FadeOutAndHide(SceneObject& gone) {
    constexpr float kFadeSeconds = 0.2f;
    Afterimage::Leave(gone, kFadeSeconds, 1, Afterimage::kBelowDialogs);
    gone.SetActive(false);
}

void UIFortressTab::OnShowTowerUI(int fromPopupSetupTeam) {
    FadeOutAndHide(*parentUIContent);
    if (fromPopupSetupTeam || !Me().IsUnlocked(GameFeature::TowerRace))
        return towerContent->Owner().SetActive(true);
    FadeOutAndHide(towerContent->Owner());
    OpenDialog(UIDialogName::PopupTowerRace);
}

void UIFortressTab::OnBackToParentUI() {
    if (Me().IsUnlocked(GameFeature::TowerRace)) return OnShowTowerUI(false);
    OnHidePopupTowerRace();
}

void UIFortressTab::OnHidePopupTowerRace() {
    towerContent->Owner().SetActive(false);
    parentUIContent->SetActive(true);
}

// --- Display

void UIFortressTab::OnCreated() {
    Messages::Listen<&UIFortressTab::OnHidePopupTowerRace>(MessageType::OnHidePopupTowerRace, this);
    Messages::Listen<&UIFortressTab::OnClosePopupSetupTeam>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&UIFortressTab::CheckActiveNotification>(
        MessageType::OnReceiveSyncDataMessage, MessageType::OnReadArenaBattleLog,
        MessageType::OnUpdateBountyNoti, MessageType::OnUpdateGrandTournamentTitle, this);
    Messages::Listen<&UIFortressTab::Show>(MessageType::OnResetGame, this);
    UICachedDataManager::onRankKnown.Add<&UIFortressTab::Show>(this);
}

void UIFortressTab::OnEnabled() {
    Show();
    UICachedDataManager::GetPlayerRanks();  // others may have overtaken the player
    dailyChallengeTimerComp->InitRenewal(
        UtcTime::Tomorrow(), [this] { OnEnabled(); }, "UI_DAILY_CHALLENGE_REFRESH_IN");
}

void UIFortressTab::Show() {
    const MyStatistic& me = Me().Statistic;
    txtFloor->SetText(std::to_string(ConfigTower::Of(TowerRace::Normal).CapAtLastFloor(me.TowerLevel)));
    // Players who have never fought in a mode have no rank in it. Others have one as soon as it is known.
    const auto rank = [&](GameFeature feature, int points, int place) -> std::string {
        const bool isRanked = points > 0 && place >= 0 && Me().IsUnlocked(feature);
        return isRanked ? std::to_string(place + 1) : "N/A";
    };
    const PFDataManager& known = PFDataManager::Instance();
    txt_arena_rank->SetText(rank(GameFeature::Arena, me.LadderPoint, known.ArenaRank));
    txtTournamentRank->SetText(rank(GameFeature::Tournament, me.TournamentPoint, known.TournamentRank));
    CheckActiveNotification();
}

void UIFortressTab::CheckActiveNotification() {
    const auto& dungeon = Me().Data.KeyGameMode.DungeonMode;
    if (dungeon && dungeon->nextNode) dungeonNotiComp->SetActive(dungeon->nextNode->node == 1);
    bountyNotiComp->SetActive(UINotificationManager::CheckBounty());
    arenaNotiComp->SetActive(UINotificationManager::CheckArenaBattleLog() ||
                             UINotificationManager::CheckClaimGladiatorCoin() ||
                             UINotificationManager::CheckGrandTournamentBet());
}

void UIFortressTab::OnClosePopupSetupTeam(GameMode mode) {
    if (mode == GameMode::TOWER) OnShowTowerUI(true);
}

}  // namespace talvenor
