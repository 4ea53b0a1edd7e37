#include "pvp/UITournamentPlayerComp.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "items/Tickets.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/net/messages/ArenaMessages.h"
#include "social/League.h"
#include "social/profile/PopupProfile.h"
#include "ui/GameUtilsTexts.h"
#include "ui/UIManager.h"
#include "ui/widgets/AvatarSlotComp.h"
#include "ui/widgets/ButtonExtension.h"

namespace talvenor {

DESCRIBE(UITournamentPlayerComp, Extends<PlayerRow>(),
         MEMBERS(imgLeague, txtLeague, txtGladiatorCoin, txtTime),
         Member<&Self::btnFight, &Self::OnClickedFight>(),
         Member<&Self::btnBattleRecord, &Self::OnClickedShowBattleRecord>());

static bool HasFreeMatch() { return Me().Data.HasFreeTournamentTicket(Me().Statistic.VipLevel); }
static bool CanPlayMatch() { return HasFreeMatch() || HasTicket("TOURNAMENT_TICKET"); }

void UITournamentPlayerComp::ShowPlayer(const TournamentPlayerData& player) {
    data_ = player;
    Show(player.player);
    Avatar->OnClick = [this] { OnAvatarClick(); };
    League::Show(player.tournamentPoint, txtLeague, imgLeague);
    // A player earns as many coins an hour as he has points.
    txtGladiatorCoin->SetText("+" + std::to_string(player.tournamentPoint) + "/h");
}

void UITournamentPlayerComp::LoadUI(const TournamentPlayerData& opponent) {
    ShowPlayer(opponent);
    btnFight->Owner().Get<Label>()->SetText(Translate(HasFreeMatch() ? "UI_FREE" : "UI_FIGHT"));
    ButtonExtension::SetImageMaterial(*btnFight, CanPlayMatch());
    btnFight->Owner().SetActive(true);
    btnBattleRecord->Owner().SetActive(false);
    txtTime->Owner().SetActive(false);
}

bool UITournamentPlayerComp::IsPlayerWin(const MatchLog& match) {
    return std::ranges::count_if(match, [](const auto& round) { return round.second->isPlayerWin; }) > 1;
}

void UITournamentPlayerComp::LoadBattleLog(const MatchLog& match) {
    log_ = match;
    if (match.empty()) return;
    const PFBattleLogInfo& first = *match.begin()->second;
    ShowPlayer({.player = PublicPlayer::Of(first), .tournamentPoint = first.opponentPoint});
    const bool isWon = IsPlayerWin(match);
    txtTime->Owner().SetActive(true);
    txtTime->SetText(
        Translate("UI_LISTED", Translate(isWon ? "UI_VICTORY" : "UI_DEFEAT"),
                  GameUtils::GetStringTimeSpan(static_cast<int>(UtcTime::CurrentSeconds() - first.time))));
    txtTime->SetColor(GameUtils::GetTextColorByPosibility(isWon));
    btnFight->Owner().SetActive(false);
    btnBattleRecord->Owner().SetActive(true);
}

static void SetUp(const TournamentPlayerData& opponent, const List<HeroTeam>& teams,
                  const PFDataManager::Tree& tree) {
    if (teams.empty()) {
        LogError("List Heroes Opponent Null. Double check tournament formation data!");
        return ShowFloatingText("UI_LIST_HEROES_OPPONENT_EMPTY");
    }
    const PublicPlayer& other = opponent.player;
    PopupSetupTeam::Open({.gameMode = GameMode::TOURNAMENT,
                          .opponentId = other.id,
                          .opponentName = other.name,
                          .opponentLevel = other.level,
                          .opponentAvatar = other.avatar,
                          .opponentFrame = other.frame,
                          .opponentTree = tree,
                          .opponentTournamentPoint = opponent.tournamentPoint,
                          .opponentTeam = teams});
    UIManager::Instance().HideDialog(UIDialogName::PopupTournament);
}

/// Fights the player whom the row shows now. By the time this player's teams arrive, the row may show another
/// player.
void UITournamentPlayerComp::OnClickedFight() {
    if (!CanPlayMatch()) return ShowFloatingText("UI_NOT_ENOUGH_TOURNAMENT_TICKET");
    const Ref<Object> visit = Visit();
    if (data_.isBot)
        return ask_.Send(TournamentGetBotTeamRequest{.idxRank = data_.rank},
                         [visit, opponent = data_](TournamentGetBotTeamResponse& answer) {
                             if (visit) SetUp(opponent, answer.opponentTeam, nullptr);
                         });
    UIManager::Instance().ShowLoading(visit);
    PFDataManager::Instance().FetchPlayerTeamBattleData(
        data_.player.id, GameMode::TOURNAMENT,
        [visit, opponent = data_](const auto& teams, const auto& tree) {
            UIManager::Instance().HideLoading(visit);
            if (visit) SetUp(opponent, teams, tree);
        });
}

void UITournamentPlayerComp::OnClickedShowBattleRecord() {
    if (onShowRecord) onShowRecord(log_);
}

void UITournamentPlayerComp::OnAvatarClick() {
    using Tab = PopupProfile::Tab;
    PopupProfile::ShowOf(data_.player, Visit(), {Tab::Info, Tab::Formation_Tournament},
                         Tab::Formation_Tournament);
}

}  // namespace talvenor
