#include "pvp/UIArenaPlayerComp.h"

#include "battle/presentation/PopupBattleStatistics.h"
#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/Tickets.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/rules/GameFormula.h"
#include "social/profile/PopupProfile.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(UIArenaPlayerComp, Extends<PlayerRow>(), MEMBERS(txtRank, txtLadderPoint, txtTime),
         Member<&Self::btnFight, &Self::OnClickedFight>(),
         Member<&Self::btnRevenge, &Self::OnClickedRevenge>(),
         Member<&Self::btnShowBattleLog, &Self::OnClickedShowBattleLog>());

static bool HasFreeFight() { return Me().Data.HasFreeArenaTicket(Me().Statistic.VipLevel); }
static bool CanFight() { return HasFreeFight() || HasTicket("ARENA_TICKET"); }

void UIArenaPlayerComp::ShowPlayer(const ArenaPlayerData& player) {
    data_ = player;
    Show(player.player);
    Avatar->OnClick = [this] { OnAvatarClick(); };
    const bool isFree = HasFreeFight();
    btnFight->Owner().Get<Label>()->SetText(Translate(isFree ? "UI_FREE" : "UI_FIGHT"));
    btnRevenge->Owner().Get<Label>()->SetText(Translate("UI_REVENGE") +
                                              (isFree ? "\n" + Translate("UI_FREE") : ""));
    for (const Ref<Button>& button : {btnFight, btnRevenge})
        ButtonExtension::SetImageMaterial(*button, CanFight());
    for (const Ref<Button>& button : {btnFight, btnRevenge, btnShowBattleLog})
        button->Owner().SetActive(false);
    txtRank->Owner().SetActive(false);
    txtTime->Owner().SetActive(false);
}

void UIArenaPlayerComp::LoadUI(const ArenaPlayerData& opponent) {
    log_ = nullptr;
    ShowPlayer(opponent);
    txtLadderPoint->SetText(std::to_string(opponent.ladderPoint));
    btnFight->Owner().SetActive(true);
}

void UIArenaPlayerComp::LoadUIMe(int rank) {
    const ClientDataPlayer& me = Me();
    ArenaPlayerData own{PublicPlayer::Of(me), me.Statistic.LadderPoint};
    own.player.power = me.Statistic.PowerArena;
    own.player.server = 0;
    own.player.stage = own.player.status = std::nullopt;
    ShowPlayer(own);
    txtLadderPoint->SetText(std::to_string(own.ladderPoint));
    txtRank->Owner().SetActive(rank > 0);
    txtRank->SetText(std::to_string(rank));
}

void UIArenaPlayerComp::LoadBattleLog(const std::shared_ptr<PFBattleLogInfo>& battle) {
    log_ = battle;
    if (!battle) return;
    ShowPlayer({.player = PublicPlayer::Of(*battle)});
    const int change = battle->pointChanged;
    txtLadderPoint->SetText((change >= 0 ? "+" : "") + std::to_string(change));
    txtLadderPoint->SetColor(GameUtils::GetTextColorByPosibility(change >= 0));
    txtTime->Owner().SetActive(true);
    txtTime->SetText(
        Translate("UI_LISTED", Translate(battle->isPlayerWin ? "UI_VICTORY" : "UI_DEFEAT"),
                  GameUtils::GetStringTimeSpan(static_cast<int>(UtcTime::CurrentSeconds() - battle->time))));
    btnRevenge->Owner().SetActive(!battle->isPlayerWin && battle->revenge == 0);
    btnShowBattleLog->Owner().SetActive(true);
}

void UIArenaPlayerComp::OnClickedFight() { Fight(false); }
void UIArenaPlayerComp::OnClickedRevenge() { Fight(true); }

/// Fights the player whom the row shows now. By the time this player's team arrives, the row may show another
/// player.
void UIArenaPlayerComp::Fight(bool isRevenge) {
    if (GameFormula::IsTimeDuringResetSeasonArena()) return ShowFloatingText("UI_ARENA_RESETTING_SEASON");
    if (!CanFight()) return ShowFloatingText("UI_NOT_ENOUGH_ARENA_TICKET");
    if (UIManager::Instance().IsShowingLoading()) return;  // another opponent's team is on its way
    const Ref<Object> visit = Visit();
    UIManager::Instance().ShowLoading(visit);
    PFDataManager::Instance().FetchPlayerBattleData(
        data_.player.id, GameMode::ARENA,
        [visit, opponent = data_, isRevenge, battleId = isRevenge ? log_->battleId : 0](const HeroTeam& team,
                                                                                        const auto& tree) {
            UIManager::Instance().HideLoading(visit);
            if (!visit) return;
            if (team.empty()) {
                LogError("List Heroes Opponent Null. Double check arena formation data!");
                return ShowFloatingText("UI_LIST_HEROES_OPPONENT_EMPTY");
            }
            const PublicPlayer& other = opponent.player;
            PopupSetupTeam::Open({.gameMode = GameMode::ARENA,
                                  .opponentId = other.id,
                                  .opponentName = other.name,
                                  .opponentLevel = other.level,
                                  .opponentAvatar = other.avatar,
                                  .opponentLadderPoint = opponent.ladderPoint,
                                  .opponentFrame = other.frame,
                                  .isRevenge = isRevenge,
                                  .battleId = battleId,
                                  .opponentHeroes = team,
                                  .opponentTree = tree});
            UIManager::Instance().HideDialog(UIDialogName::PopupArena);
        });
}

void UIArenaPlayerComp::OnClickedShowBattleLog() {
    if (log_) OpenDialog<PopupBattleStatistics>({.gameMode = GameMode::ARENA, .battleLog = log_});
}

void UIArenaPlayerComp::OnAvatarClick() {
    using Tab = PopupProfile::Tab;
    PopupProfile::ShowOf(data_.player, Visit(), {Tab::Info, Tab::Formation_Arena}, Tab::Formation_Arena);
}

}  // namespace talvenor
