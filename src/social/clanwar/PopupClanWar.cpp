#include "social/clanwar/PopupClanWar.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigClan.h"
#include "model/data/PlayerNotice.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanTypes.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/clan/ClientClanManager.h"
#include "social/clanwar/SampleWar.h"
#include "social/clanwar/UIClanTowerBaseComp.h"
#include "social/clanwar/UIClanTowerInfoComp.h"
#include "social/clanwar/UIClanWarChat.h"
#include "social/clanwar/UIClanWarHallOfFameComp.h"
#include "social/clanwar/UIClanWarInfoComp.h"
#include "social/clanwar/UIClanWarSetupMoveTeam.h"
#include "social/friends/PFFriendManager.h"
#include "ui/AddPanel.h"
#include "ui/UIManager.h"
#include "ui/menu/UIRemote.h"
#include "ui/widgets/CountTimerComp.h"

namespace talvenor {

DESCRIBE(PopupClanWar, Extends<UIDialog>(),
         MEMBERS(clanPlayer, clanOpponent, txtNumTicket, txtBuildingStatus, txtHint, txtTimePhase,
                 pnlPreparePhase, pnlBattlePhase, pnlPlayerTowers, pnlOpponentTowers, btnLeaderboard,
                 btnWarLog, btnLeague, notiChat, uiTowerInfo, uiSetupMoveTeam, pnlChat, pnlLeaderboard,
                 pnlWarLog, pnlLeague, boardLeaderboard, boardWarLog, boardLeague, pnlClanWarResult,
                 pnlHallOfFameAnnoucement, hallOfFame, txtConquestPoint, txtClanLeaguePromote, winResult,
                 loseResult, drawResult), Operation<&Self::OnClickedExchange>(),
         Operation<&Self::OnClickedChat>(), Operation<&Self::OnClickedLeaderboard>(),
         Operation<&Self::OnClickedWarLog>(), Operation<&Self::OnClickedLeague>(),
         Operation<&Self::OnClickedTapToExit>());

using Manager = ClientClanManager;
namespace M = MessageType;

constexpr int kTowers = 6;

/// Adds the towers that the server hasn't sent, because each side has all of them.
static ClanWar& AddMissingTowers(ClanWar& war) {
    for (int tower = 1; war.listTowerDefenseStatus.Count() < kTowers && tower <= kTowers; ++tower)
        if (!war.listTowerDefenseStatus.Contains(tower)) war.listTowerDefenseStatus[tower] = kEmpty;
    return war;
}
static ClanWar& OwnWar() {
    auto& war = Manager::myClan->clanWar;
    if (!war) war = std::make_shared<ClanWar>();
    return AddMissingTowers(*war);
}

void PopupClanWar::Init() {
    UISetupMoveTeam = uiSetupMoveTeam;
    btnLeaderboard->SetActive(AddPanel(boardLeaderboard, "UIClanWarLeaderboard"));
    btnWarLog->SetActive(AddPanel(boardWarLog, "UIClanWarLog"));
    btnLeague->SetActive(AddPanel(boardLeague, "UIClanWarInfoLeague"));
}

void PopupClanWar::Shown() {
    using Me = PopupClanWar;
    if (useMockupData) SampleWar::Begin();
    Messages::ListenWhileShown<&Me::OnClanPlayerBeKicked>(M::OnClanPlayerBeKicked, this);
    Messages::ListenWhileShown<&Me::OnClanWarUpdate>(M::OnClanWarUpdate, this);
    Messages::ListenWhileShown<&Me::OnReceiveClanMessageFromServer>(M::OnClanWarChatReceived, this);
    shownPhase_ = ConfigClanWar::GetCurrentPhase();
    Setup();
    // Fetches the war again if the connection was lost during a battle.
    if (shownPhase_ == ClanWarPhase::BATTLE && Manager::myClan && !Manager::clanOpponentData) Fetch();
}

void PopupClanWar::Fetch() {
    shownPhase_ = ConfigClanWar::GetCurrentPhase();
    const auto show = [this] {
        if (state == DialogState::Shown) Setup();
    };
    Manager::RequestGetClanWarData({this, show});
}

void PopupClanWar::Hidden() {
    for (const Ref<OverPanel>& panel : std::initializer_list<Ref<OverPanel>>{
             uiTowerInfo, uiSetupMoveTeam, pnlChat, pnlLeaderboard, pnlWarLog, pnlLeague, pnlClanWarResult,
             pnlHallOfFameAnnoucement})
        if (panel) panel->Hide();
    if (useMockupData) SampleWar::End();
}

/// Closes the dialog, and leads back to the clan. HideDialog, which is used before a team set-up, doesn't
/// lead back.
void PopupClanWar::CloseDialog() {
    UIDialog::CloseDialog();
    if (!useMockupData) UIRemote::Show({UIDirection::TAB_SOCIAL, UIDirection::CLAN});
}

// --- Display

void PopupClanWar::Setup() {
    if (!Manager::myClan) {
        LogError("My Clan not found");
        After(0, this, [this] { CloseDialog(); });  // it may be opening still
        return;
    }
    const auto& mine = Me().Data.KeyClan.clanWar;
    txtNumTicket->SetText(std::to_string(mine ? mine->warTicker : 0));
    ShowPhase();
    ShowTowers(pnlPlayerTowers, OwnWar(), false);
    const auto& result = Manager::myClan->clanWar->warResult;
    if (ConfigClanWar::GetCurrentPhase() == ClanWarPhase::PREPARE && mine && mine->warResult && result &&
        mine->warResult->dtUpdate <= result->dtUpdate && result->dtUpdate != toldResult_)
        ShowWarResult();
    ShowChatNotice();
}

void PopupClanWar::ShowPhase() {
    const ClanWarPhase phase = ConfigClanWar::GetCurrentPhase();
    const bool isBattle = phase == ClanWarPhase::BATTLE;
    const auto opponent = isBattle ? Manager::clanOpponentData : nullptr;
    ClanWar& war = OwnWar();
    txtTimePhase->InitRenewal(
        UtcTime::Tomorrow(), [this] { Fetch(); },
        isBattle                         ? "UI_CLAN_WAR_END_IN"
        : phase == ClanWarPhase::PREPARE ? "UI_CLAN_WAR_BATTLE_IN"
                                         : "UI_CLAN_WAR_BEGIN_IN");
    clanPlayer->LoadUI(*Manager::myClan->sharedInfo, &war);
    pnlPreparePhase->SetActive(!isBattle);
    pnlBattlePhase->SetActive(opponent != nullptr);
    pnlOpponentTowers->SetActive(opponent != nullptr);
    // Only players who defend a base may attack. Without an enemy, a player is told before he places a team.
    const bool hasNoEnemy = !opponent && war.GetOpponentClanIdByCurrentPhase().empty();
    const bool hasTeam = Manager::IsPlayerJoinedClanWar();
    txtHint->Owner().SetActive(hasNoEnemy || isBattle || !hasTeam);
    const int fight = ClanWar::FightIndexOn(UtcTime::Now());  // none on the day between two wars
    const bool isDrawn = fight >= 0 && fight < war.opponentClanIds.Count();
    txtHint->SetText(Translate(hasNoEnemy && isDrawn ? "UI_CLAN_WAR_NO_ENEMY"
                               : hasNoEnemy          ? "UI_CLAN_WAR_WAITING_FOR_FIVE_MINUTES"
                               : !isBattle           ? "UI_CLAN_WAR_PLACE_TEAM"
                               : hasTeam             ? "UI_CLAN_WAR_LOSSES"
                                                     : "UI_CLAN_WAR_NO_TEAM"));
    if (!isBattle) {
        int bases = 0;
        for (const ClanTowerConfig& tower : ConfigClanWar::ClanTowerConfig()) bases += tower.maxBase;
        txtBuildingStatus->SetText(Translate("UI_NAMED", Translate("UI_BUILDING_STATUS"),
                                             Format("{0}/{1}", war.CountMemberAssigned(), bases)));
        return war.ResetTowerDefenseBase();
    }
    if (!opponent) return;
    clanOpponent->LoadUI(*opponent);
    if (!opponent->clanWar) opponent->clanWar = std::make_shared<ClanWar>();
    ShowTowers(pnlOpponentTowers, AddMissingTowers(*opponent->clanWar), true);
}

void PopupClanWar::ShowTowers(const Ref<SceneObject>& rows, const ClanWar& war, bool isOpponent) {
    Rows(rows, kTowers,
         [&](int i, UIClanTowerBaseComp& row) { row.LoadUI(uiTowerInfo, war, i + 1, isOpponent); });
}

/// Marks new lines of the chat, but only for players who have opened it before.
void PopupClanWar::ShowChatNotice() {
    const int64_t seen = UIClanWarChat::SeenUntil();
    notiChat->SetActive(seen > 0 && std::ranges::any_of(Manager::listWarChat, [&](const auto& line) {
                            return line && line->createAt > seen &&
                                   !PFFriendManager::IsBlocked(line->senderId);
                        }));
}

// --- The last war

void PopupClanWar::ShowWarResult() {
    constexpr int kWeeksOfSeason = 4, kDaysUntilToldAgain = 14;
    const auto& result = Manager::myClan->clanWar->warResult;
    toldResult_ = result->dtUpdate;
    Manager::TellWarResultIsSeen();
    txtConquestPoint->SetText(fmt::format("+{}", result->playerData ? result->playerData->conquestPoint : 0));
    txtClanLeaguePromote->Owner().SetActive(result->newLeagueId > 0);
    txtClanLeaguePromote->SetText(
        Translate("UI_CLAN_PROMOTE_TO_LEAGUE", Translate(fmt::format("UI_LEAGUE_{}", result->newLeagueId))));
    winResult->SetActive(result->result == BattleResult::WIN);
    loseResult->SetActive(result->result == BattleResult::LOSE);
    drawResult->SetActive(result->result == BattleResult::NONE);
    pnlClanWarResult->Open();

    seasonToAnnounce_ = 0;
    const int weeksBefore = result->weekSession - 1;
    const auto& notices = PFDataManager::Instance().notices;
    if (weeksBefore < kWeeksOfSeason || weeksBefore % kWeeksOfSeason != 0 || !notices ||
        notices->tickClanWarHOF >= UtcTime::CurrentSeconds())
        return;
    PFDataManager::Instance().EditNotices([](PlayerNotice& notices) {
        notices.tickClanWarHOF =
            UtcTime::ConvertToUnixTimestamp(UtcTime::ToDay().AddDays(kDaysUntilToldAgain));
    });
    seasonToAnnounce_ = weeksBefore / kWeeksOfSeason;
}

void PopupClanWar::OnClickedTapToExit() {
    pnlClanWarResult->Hide();
    if (const int season = std::exchange(seasonToAnnounce_, 0))
        Manager::RequestGetHallOfFame(
            {Visit(), [this, season](auto& answer) { OnResponseGetHallOfFame(answer, season); }});
}

void PopupClanWar::OnResponseGetHallOfFame(const ClanWarGetHallOfFameResponse& answer, int season) {
    const auto clans = answer.data.Get(season);
    if (clans.empty()) return;
    hallOfFame->LoadUI(clans, season);
    pnlHallOfFameAnnoucement->Open();
}

// --- Changes by others

void PopupClanWar::OnClanPlayerBeKicked() {
    if (Manager::myClan && Manager::myClan->sharedInfo->CountMember < ConfigClanWar::ClanMemberRequired())
        CloseDialog();
}

void PopupClanWar::OnClanWarUpdate() {
    // On a new day there is another enemy, or the enemy has placed his teams.
    if (shownPhase_ != ConfigClanWar::GetCurrentPhase()) return Fetch();
    Setup();
}

void PopupClanWar::OnReceiveClanMessageFromServer(const List<std::shared_ptr<ClanCommonMessage>>& lines) {
    if (lines.empty() || !lines[0] || pnlChat->Owner().IsActive()) return;
    const Text& sender = lines[0]->senderId;
    if (sender != Me().PlayerId && !PFFriendManager::IsBlocked(sender)) notiChat->SetActive(true);
}

// --- Buttons

void PopupClanWar::OnClickedExchange() { OpenDialog(UIDialogName::PopupClanWarExchangeItem); }
void PopupClanWar::OnClickedChat() {
    notiChat->SetActive(false);
    pnlChat->Open();
}
void PopupClanWar::OnClickedLeaderboard() { pnlLeaderboard->Open(); }
void PopupClanWar::OnClickedWarLog() { pnlWarLog->Open(); }
void PopupClanWar::OnClickedLeague() { pnlLeague->Open(); }

}  // namespace talvenor
