#include "app/menu/UIFortressTab.h"

#include <string>

#include "assets/audio/SfxManager.h"
#include "battle/GameMode.h"
#include "config/ConfigFeatureUnlock.h"
#include "config/GameFeature.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/dungeon/DungeonMode.h"
#include "ui/UIManager.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(UIFortressTab, Member<&Self::txtFloor>(), Member<&Self::txt_arena_rank>(),
         Member<&Self::txtTournamentRank>(), Member<&Self::dungeonNotiComp>(),
         Member<&Self::dailyChallengeTimerComp>(), Operation<&Self::OnShowTowerUI>(),
         Operation<&Self::OnShowBountyUI>(), Operation<&Self::OnShowDungeonUI>(),
         Operation<&Self::OnShowColosseumUI>(), Operation<&Self::OnShowDailyChallengeUI>(),
         Operation<&Self::OnShowMatrixStageInfo>());

static void Open(UIDialogName dialog) { UIManager::Instance().ShowDialog(dialog); }

void UIFortressTab::OnShowTowerUI() { PopupSetupTeam::Open({.gameMode = GameMode::TOWER}); }
void UIFortressTab::OnShowBountyUI() { Open(UIDialogName::PopupBountyHunter); }
void UIFortressTab::OnShowDungeonUI() { Open(UIDialogName::PopupDungeon); }
void UIFortressTab::OnShowColosseumUI() { Open(UIDialogName::PopupColosseum); }
void UIFortressTab::OnShowDailyChallengeUI() { Open(UIDialogName::PopupDailyChallenge); }
void UIFortressTab::OnShowMatrixStageInfo() { Open(UIDialogName::PopupMatrixStageInfo); }

void UIFortressTab::OnCreated() {
    Messages::Listen<&UIFortressTab::OnClosePopupSetupTeam>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&UIFortressTab::Show>(MessageType::OnPlayerMeChanged, this);
    Messages::Listen<&UIFortressTab::Show>(MessageType::OnResetGame, this);
}

void UIFortressTab::OnEnabled() {
    Show();
    const DateTime now = UtcTime::Now();
    dailyChallengeTimerComp->Init(now, now.AddDays(1), {}, "UI_DAILY_CHALLENGE_REFRESH_IN");
}

void UIFortressTab::Show() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    txtFloor->SetText(std::to_string(me->Statistic.TowerLevel));
    const auto rank = [&](GameFeature feature, int place) -> std::string {
        return ConfigFeatureUnlock::IsUnlocked(feature, me->Statistic.Stage) ? std::to_string(place + 1)
                                                                             : "N/A";
    };
    const PFDataManager& known = PFDataManager::Instance();
    txt_arena_rank->SetText(rank(GameFeature::Arena, known.ArenaRank));
    txtTournamentRank->SetText(rank(GameFeature::Tournament, known.TournamentRank));
    const auto& dungeon = me->Data.KeyGameMode.DungeonMode;
    if (dungeon && dungeon->nextNode) dungeonNotiComp->SetActive(dungeon->nextNode->node == 1);
}

/// Back to where the team was asked for.
void UIFortressTab::OnClosePopupSetupTeam(const Message& message) {
    switch (message.Data<GameMode>()) {
        case GameMode::ARENA:
            return Open(UIDialogName::PopupArena);
        case GameMode::TOURNAMENT:
            return Open(UIDialogName::PopupTournament);
        case GameMode::GRAND_TOURNAMENT:
            return Open(UIDialogName::PopupGrandTournament);
        case GameMode::DUNGEON:
            return Open(UIDialogName::PopupDungeon);
        default:
            return;
    }
}

}  // namespace talvenor
