#include "pvp/battle_server/ServerBattle.h"

#include <algorithm>

#include "battle/BattleScene.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FinishedBattle.h"
#include "battle/flow/TeamBattles.h"
#include "battle/flow/UnitLoader.h"
#include "battle/replay/ReplayManager.h"
#include "battle/units/AIController.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/io/Files.h"
#include "engine/io/Settings.h"
#include "engine/math/Numbers.h"
#include "engine/math/Random.h"
#include "engine/scene/Scenes.h"
#include "engine/time/After.h"
#include "foundation/Utils.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "net/accounts/PFAuthManager.h"
#include "net/accounts/PlayFabClient.h"
#include "pvp/battle_server/CoordinatorLink.h"
#include "pvp/battle_server/MatchTeams.h"

namespace talvenor {
namespace {

List<std::shared_ptr<PFBattleLogInfo>>& Logs() {
    return GameManager::instance->teamBattles->lastTeamBattleLog;
}

/// Keeps the winner's survivors, with their health and mana, for his next battle.
void TakeOver(HeroTeam& team, const FinishedBattle& battle, bool isFirst) {
    for (const auto& [slot, hero] : HeroTeam(team)) {
        const auto unit = std::ranges::find_if(battle.units, [&](const FinishedBattle::Unit& one) {
            return one.isPlayer == isFirst && one.idxFormation == slot && !one.isSuperMech;
        });
        if (unit == battle.units.end() || unit->status == HeroStatus::DIED) {
            team.Remove(slot);
            continue;
        }
        hero->hpPercent = unit->hpPercent;
        hero->mana = unit->mana;
    }
}

/// Returns the log of a battle against an empty team, which loses without a fight.
std::shared_ptr<PFBattleLogInfo> MakeForfeitLog(bool isPlayerWin, const HeroTeam& winners) {
    auto log = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.isPlayerWin = isPlayerWin,
                                                                 .playerStatistics = kEmpty,
                                                                 .opponentStatistics = kEmpty,
                                                                 .gameMode = GameMode::TOURNAMENT});
    for (const auto& [slot, hero] : winners)
        (isPlayerWin ? log->playerStatistics : log->opponentStatistics)
            .push_back(std::make_shared<BattleStatisticsHeroData>(BattleStatisticsHeroData{
                .heroId = hero->id, .level = hero->level, .tier = hero->tier, .division = hero->division}));
    return log;
}

}  // namespace

SCENE(scene_server_tournament) {
    BuildBattlefield();
    SceneObject::Create("ServerBattle")->Add<ServerBattle>();
}

ServerBattle::ServerBattle() = default;
ServerBattle::~ServerBattle() = default;

void ServerBattle::OnCreated() {
    instance = this;
    exitCode.reset();
    Messages::Listen<&ServerBattle::OnPreparePhase>(MessageType::OnPreparePhase, this);
    Messages::Listen<&ServerBattle::OnEndBattle>(MessageType::OnEndBattle, this);
}

void ServerBattle::OnFirstFrame() {
    if (match_.port) link_ = std::make_unique<CoordinatorLink>(match_.port);
    if (match_.errCode) {
        SendError(static_cast<BattleServerErrorCode>(match_.errCode));
        return DelayForceQuit(10);
    }
    if (match_.playerId1.empty() || match_.playerId2.empty()) {
        LogError("Empty player Id");
        SendError(BattleServerErrorCode::GET_PLAYER_DATA_FAILED);
        return DelayForceQuit(60);
    }
    Random::Battle().Seed(match_.match);  // a repeated match gets the same random numbers
    Try([this] {
        Files::CheckContent();  // without tables no hero would be found, and the first player would lose
        LogIn();
    });
}

void ServerBattle::OnFrame() {
    if (link_) link_->Update();
    // Ends the match, because its result can't reach the coordinator any more.
    if (link_ && link_->IsGivenUp()) isOver_ = true;
    if (isOver_) QuitWhenDelivered();
}

// --- The teams

void ServerBattle::LogIn() {
    PFAuthManager::LoginWithCustomID(
        Settings::Get("battleServer.accountId"),
        [self = Ref(this)](const std::shared_ptr<LoginResult>& login) {
            if (!self) return;
            LogInfo("Login Success");
            PlayFabClient::LogIn(*login);
            self->Try([&] { self->FetchTeams(true); });
        },
        [self = Ref(this)](const PlayFabError& error) {
            if (!self) return;
            self->messageLogs.push_back(Text(error.GenerateErrorReport()));
            self->SendError(BattleServerErrorCode::GET_PLAYER_DATA_FAILED);
            self->DelayForceQuit(10);
        },
        kEmpty);
}

void ServerBattle::FetchTeams(bool ofFirst) {
    MatchTeams::FetchPlayerTeamBattleData(
        ofFirst ? match_.playerId1 : match_.playerId2, GameMode::GRAND_TOURNAMENT,
        [self = Ref(this), ofFirst](const List<HeroTeam>& teams, std::string_view error) {
            if (!self) return;
            // Reports an error, because no player should lose just because a server didn't answer.
            if (!error.empty()) {
                LogError("Can't get the teams of player {}: {}", ofFirst ? 1 : 2, error);
                self->messageLogs.push_back(Text(error));
                self->SendError(BattleServerErrorCode::GET_PLAYER_DATA_FAILED);
                return self->DelayForceQuit(10);
            }
            (ofFirst ? self->teamP1 : self->teamP2) = teams;
            if (std::ranges::all_of(teams, &HeroTeam::empty)) return self->OnNoTeam(ofFirst);
            LogInfo("Done get team {}", ofFirst ? 1 : 2);
            self->Try([&] { ofFirst ? self->FetchTeams(false) : self->BeginMatch(); });
        });
}

void ServerBattle::OnNoTeam(bool isFirst) {
    messageLogs.push_back(isFirst ? "Team Player 1 Empty" : "Team Player 2 Empty");
    LogWarning("{}", messageLogs.back());
    SendResult(isFirst ? BattleResult::LOSE : BattleResult::WIN, false);
    DelayForceQuit(10);
}

void ServerBattle::BeginMatch() {
    LogInfo("Done get players data");
    GameManager::instance->setup.gameMode = GameMode::TOURNAMENT;
    SkipEmptyTeams();
    ResetToNextTeamBattle();
}

// --- The battles

void ServerBattle::ResetToNextTeamBattle() {
    LogInfo("ResetToNextTeamBattle");
    GameManager& battle = *GameManager::instance;
    battle.ResetToNextTeamBattle(currTeamP1);
    UnitLoader::LoadHeroesFromTeam(teamP2, currTeamP2, "Enemy");
    UnitLoader::LoadHeroesFromTeam(teamP1, currTeamP1, "Player");
    battle.BeginPreparation();
}

/// Gives the heroes the health and mana that they had after the last battle. Unlike GameManager, it gives new
/// players no mana to start with.
void ServerBattle::OnPreparePhase() {
    LogInfo("Change GamePhase Prepare");
    for (const Ref<AIController>& controller : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!controller) continue;
        const HeroTeam& team = controller->IsPlayer() ? teamP1[currTeamP1] : teamP2[currTeamP2];
        const std::shared_ptr<BattleHeroInfo> hero = team.Get(controller->idxFormation);
        if (!hero) continue;
        BaseCharacter& unit = *controller->Character();
        const int hp = TruncToInt(hero->hpPercent * static_cast<float>(unit.MaxHP()));
        unit.SetCurrentHp(static_cast<float>(std::max(hp, 1)));
        unit.SetFury(static_cast<float>(hero->mana));
    }
}

void ServerBattle::OnEndBattle() {
    Try([this] {
        const GameManager& battle = *GameManager::instance;
        if (battle.intCountdown < 1) {
            SendError(BattleServerErrorCode::BATTLE_UNKNOWN_CRASH);
            return DelayForceQuit(1);
        }
        const bool isWon = battle.battleResult == BattleResult::WIN;
        const auto finished = FinishedBattle::Of(battle, battle.battleResult);
        finished->log->battleId = Utils::RandomLong();
        finished->log->opponentName = {};
        Logs().push_back(finished->log);
        ++(isWon ? currTeamP2 : currTeamP1);
        SkipEmptyTeams();  // before the fallen leave, because the logs list the winner's whole team
        TakeOver(isWon ? teamP1[currTeamP1] : teamP2[currTeamP2], *finished, isWon);
        SkipEmptyTeams();

        const auto recorder = ReplayManager::Instance();
        if (!recorder) return GoOn();
        const std::string id = std::to_string(finished->log->battleId);
        recorder->UploadReplay(id, [self = Ref(this), id](bool isStored, std::string_view error) {
            if (!self) return;
            if (isStored)
                LogInfo("Upload Replay Success id = {}", id);
            else
                self->messageLogs.push_back(Text("Upload Replay Failed!. Error: " + std::string(error)));
            self->GoOn();
        });
    });
}

void ServerBattle::SkipEmptyTeams() {
    while (!IsMatchOver() && teamP1[currTeamP1].empty()) {
        Logs().push_back(MakeForfeitLog(false, teamP2[currTeamP2]));
        ++currTeamP1;
    }
    while (!IsMatchOver() && teamP2[currTeamP2].empty()) {
        Logs().push_back(MakeForfeitLog(true, teamP1[currTeamP1]));
        ++currTeamP2;
    }
}

bool ServerBattle::IsMatchOver() const {
    return currTeamP1 >= MatchTeams::kTeams || currTeamP2 >= MatchTeams::kTeams;
}

void ServerBattle::GoOn() {
    if (!IsMatchOver()) {
        After(1, this, [this] { Try([this] { ResetToNextTeamBattle(); }); });
        return;
    }
    SendResult(currTeamP1 < MatchTeams::kTeams ? BattleResult::WIN : BattleResult::LOSE);
    DelayForceQuit(30);
}

// --- The coordinator

void ServerBattle::SendError(BattleServerErrorCode code) {
    errCode_ = static_cast<int>(code);
    if (link_) link_->Send({.match = match_.match, .errCode = errCode_, .messageLogs = messageLogs});
}

void ServerBattle::SendResult(BattleResult result, bool withLogs) {
    BattleResultData record{.match = match_.match, .result = result, .messageLogs = messageLogs};
    if (withLogs) record.battleLogs = Logs();
    if (link_) link_->Send(record);
}

void ServerBattle::DelayForceQuit(float seconds) {
    AfterUnscaled(seconds, this, [this] { isOver_ = true; });
}

/// Quits only when the coordinator has the result, because it may connect late, or again.
void ServerBattle::QuitWhenDelivered() {
    const bool isDelivered = link_ && link_->IsDelivered();
    if (exitCode || (link_ && !isDelivered && !link_->IsGivenUp())) return;
    exitCode = errCode_ || isDelivered ? errCode_ : kResultNotDelivered;
}

/// Reports an exception to the coordinator, which would otherwise wait for ever.
template <class Step>
void ServerBattle::Try(Step&& step) {
    try {
        step();
    } catch (const std::exception& error) {
        LogError("The match has failed: {}", error.what());
        messageLogs.push_back(error.what());
        SendError(BattleServerErrorCode::UNKNOWN_EXCEPTION);
        DelayForceQuit(10);
    }
}

}  // namespace talvenor
