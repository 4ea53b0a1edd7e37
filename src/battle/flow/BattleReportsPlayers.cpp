// Battles against other players.

#include <algorithm>

#include "battle/BattleStatisticsHeroData.h"
#include "battle/GameManager.h"
#include "battle/PFBattleLogInfo.h"
#include "battle/flow/BattleReports.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/TeamBattles.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFHero.h"
#include "data/PlayerNotice.h"
#include "engine/text/Translate.h"
#include "items/PopupReward.h"
#include "modes/castle_lord/CastleLordInfo.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/ArenaMessages.h"
#include "net/messages/CastleLordMessages.h"
#include "platform/UICachedDataManager.h"
#include "ui/UIManager.h"

namespace talvenor {

using Battle = BattleReport::Battle;

/// The player's documents name the last battle that others can watch.
static void UploadAndName(const Battle& battle) {
    // An id of zero means that there is nothing to name, and no replay goes up. The id must be in
    // the log before this is called.
    const int64_t id = battle->log->battleId;
    if (id) BattleReport::UploadReplay(battle, id, [id] { BattleReport::SendLog("Replay", id); });
}

void BattleReports::RequestArenaCompleted(BattleReport& report, const Battle& battle) {
    // The result sent is what this client has seen. The popup, the losses and the points below
    // follow the answer.
    report.Send(ArenaCompletedRequest{.result = battle->result,
                                      .playerStatistics = battle->log->playerStatistics,
                                      .opponentStatistics = battle->log->opponentStatistics},
                [battle](ArenaCompletedResponse& answer, ClientDataPlayer&) {
                    const Losses losses =
                        CountLosses("retryArena", answer.battleResult, &PlayerNotice::arenaFirstLose);
                    BattleAnalytics::ArenaEnded(*battle, answer, losses);
                    // The server gives the battle its id. It has to be in the log before the next
                    // line, which uploads under the id found there.
                    battle->log->battleId = answer.battleId;
                    UploadAndName(battle);
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.result = answer.battleResult;
                    result.giftPack = answer.giftPack;
                    result.pointResult = {answer.playerNewLP, answer.playerLPChanged, answer.opponentNewLP,
                                          answer.opponentLPChanged};
                    return BattleReport::ShowResult(result);
                });
}

void BattleReports::HandleFriendlyBattleComplete(BattleReport& report, const Battle& battle) {
    // Nothing is at stake, so the report ends at once with the local result and no request is
    // sent.
    report.End(BattleReport::ShowResult(BattleReport::ResultOf(battle)));
}

// --- Matches of three battles

namespace {

using HeroLog = std::shared_ptr<BattleStatisticsHeroData>;

// The hero goes in with its own tier and division. The signature is the same as that of InCastle,
// because LogWithoutFight picks one of the two by the mode.
HeroLog InTournament(const ClientDataPlayer& me, const ItemInstance& hero, const ConfigHeroRecord& record) {
    return std::make_shared<BattleStatisticsHeroData>(
        BattleStatisticsHeroData{.heroId = record.id,
                                 .level = me.GetLevelHero(hero),
                                 .tier = PFHero::GetTier(hero, record.GetHeroRarity()),
                                 .division = PFHero::GetDivision(hero)});
}

/// All heroes are equal there, but for their level, which counts less and less.
HeroLog InCastle(const ClientDataPlayer& me, const ItemInstance& hero, const ConfigHeroRecord& record) {
    constexpr int kWhole = 240, kTier = 5, kDivision = 4;
    const int level = me.GetLevelHero(hero);
    // Up to level 240 the level counts in full, and above it each ten levels give one. Level 300
    // becomes 240 + 60 / 10 = 246, while 249 stays at 240 because the division drops the rest. The
    // hero's real tier and division are not looked at.
    return std::make_shared<BattleStatisticsHeroData>(
        BattleStatisticsHeroData{.heroId = record.id,
                                 .level = level <= kWhole ? level : kWhole + (level - kWhole) / 10,
                                 .tier = kTier,
                                 .division = kDivision});
}

/// Of a team that nobody stood against.
std::shared_ptr<PFBattleLogInfo> LogWithoutFight(GameMode mode, int team) {
    // It stands in for a battle that did not take place: won, and with nobody on the other side.
    // With it the match's list still has one log for each team, which the requests rely on when
    // they read logs by number.
    auto log = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{
        .isPlayerWin = true, .playerStatistics = kEmpty, .opponentStatistics = kEmpty, .gameMode = mode});
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    // The team's number is given twice, as the team and as the castle formation's index, so one
    // lookup serves both modes.
    const FormationRef formation = FormationStore::Instance().GetListFormationByGameMode(
        {.gameMode = mode, .team = team, .idxCastleFormation = team});
    for (const auto& [slot, info] : *formation) {
        const ItemRef hero = me ? me->Inventory.FindFromInstanceId(info.instanceId) : nullptr;
        // A slot is skipped if its hero is no longer in the inventory or has no config record.
        // Without a player each slot is skipped, and the log has no heroes.
        const auto* record =
            hero ? GameConfigManager::configHero->GetConfigRecordByCatalogId(hero->ItemId) : nullptr;
        if (record)
            log->playerStatistics.push_back(
                (mode == GameMode::TOURNAMENT ? InTournament : InCastle)(*me, *hero, *record));
    }
    return log;
}

/// Notes one battle of a match, and those that follow and have no enemies. True when the match is over: the
/// battle bears its result then.
bool IsMatchOver(const Battle& battle, const List<int64_t>& ids, auto hasEnemies) {
    TeamBattles& match = *GameManager::instance->teamBattles;
    // battleTeam is still the number of the team that has just fought. If the list of ids is too
    // short, the log keeps the id it has. This comes before the upload, which reads the id.
    if (match.battleTeam < ids.Count()) battle->log->battleId = ids[match.battleTeam];
    UploadAndName(battle);
    // One log is added for each team in order, so the position in the list is the team's number.
    // The list must be empty when a match begins.
    match.lastTeamBattleLog.push_back(battle->log);
    match.countWinTeam += battle->result == BattleResult::WIN;
    match.StrTimeBattleTeam += std::to_string(battle->seconds) + ";";
    // The round's own result is written down here, before the end of the match may put another one
    // in its place.
    match.StrRoundResult += std::string(ToString(battle->result)) + ";";
    // battleTeam moves on first, then the new team is looked at. Suppose team 0 has fought and
    // team 1 has no enemies, but team 2 has: team 1 gets a log and a win, and the loop stops at 2.
    // The limit is checked first, so hasEnemies is not asked about a team past the last.
    while (++match.battleTeam < TeamBattles::kTeams && !hasEnemies(match.battleTeam)) {
        match.lastTeamBattleLog.push_back(LogWithoutFight(battle->gameMode, match.battleTeam));
        ++match.countWinTeam;
    }
    if (match.battleTeam < TeamBattles::kTeams) return false;
    // More than half of the battles must be won. Of three, two wins give 4 > 3 and the match is
    // won; one win gives 2 and it is lost. So the last battle may have been lost and still bear
    // WIN from here on.
    battle->result = match.countWinTeam * 2 > TeamBattles::kTeams ? BattleResult::WIN : BattleResult::LOSE;
    return true;
}

void FightNextTeam(BattleReport& report) {
    // The number of the next team is read when the ending runs. IsMatchOver has moved it on by
    // then, past the teams without enemies.
    report.End([] {
        GameManager& game = *GameManager::instance;
        game.ResetToNextTeamBattle(game.teamBattles->battleTeam);
    });
}

void RequestTournamentCompleted(BattleReport& report, const Battle& battle) {
    // Three logs must be there. IsMatchOver sees to that: it returns true after each team has had
    // its battle or a log without one.
    const auto logs = GameManager::instance->teamBattles->lastTeamBattleLog;
    // This is the result of the whole match by now, not of its last battle.
    report.Send(TournamentCompletedRequest{.result = battle->result,
                                           .playerStatisticsTeam1 = logs[0]->playerStatistics,
                                           .opponentStatisticsTeam1 = logs[0]->opponentStatistics,
                                           .playerStatisticsTeam2 = logs[1]->playerStatistics,
                                           .opponentStatisticsTeam2 = logs[1]->opponentStatistics,
                                           .playerStatisticsTeam3 = logs[2]->playerStatistics,
                                           .opponentStatisticsTeam3 = logs[2]->opponentStatistics},
                [battle, logs](TournamentCompletedResponse& answer, ClientDataPlayer&) {
                    BattleAnalytics::TournamentEnded(*battle, answer.battleResult);
                    UICachedDataManager::cachedListBattleLogInfo = logs;
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.result = answer.battleResult;
                    // What the rival wins or loses by it the server keeps to itself.
                    result.pointResult = {answer.playerNewTP, answer.playerTPChanged,
                                          battle->setup.opponentTournamentPoint};
                    result.tournamentLogs = logs;
                    return BattleReport::ShowResult(result);
                });
}

/// How the heroes have left the battle of a castle, as they are saved with their teams.
HeroTeam LeftOf(const HeroTeams& teams, const FinishedBattle& battle, bool isPlayer) {
    // The answer has the slots of the saved team, and of them those alone whose heroes were on the
    // board. If no team is saved under the current number, it is empty.
    HeroTeam left = kEmpty;
    const HeroTeam* team = teams.Find(GameManager::instance->teamBattles->battleTeam);
    for (const FinishedBattle::Unit& unit : battle.units) {
        if (!team || unit.isMerged || unit.isPlayer != isPlayer) continue;
        // A hero on the board is matched with its saved slot by the hero's id. Empty slots are
        // passed over, and a unit that was not in the saved team is left out.
        const auto saved = std::ranges::find_if(
            *team, [&](const auto& entry) { return entry.second && entry.second->id == unit.heroId; });
        if (saved == team->end()) continue;
        // The saved hero is copied before its health and status are changed, so the formation it
        // comes from stays as it was.
        auto hero = std::make_shared<BattleHeroInfo>(*(*saved).second);
        hero->hpPercent = unit.hpPercent;
        hero->status = unit.status;
        left[(*saved).first] = std::move(hero);
    }
    return left;
}

// One refusal has its own ending: the castle has another lord than the one attacked. For other
// errors the player leaves with the common message.
void OnCastleRefused(int error) {
    if (error != NetAPIErrorCode::CASTLE_LORD_DIFFERENT_LORD) return BattleReport::LeaveWithMessage(error);
    UIManager::Instance().ShowMessage(Translate("UI_CASLTE_LORD_FAILED_ATTACK"),
                                      [game = GameManager::instance](MessageBox::DialogResult) {
                                          // The game is reset when the message is closed and not
                                          // before, so the player can read it over the board.
                                          if (game) game->ResetGame();
                                      });
}

void RequestCastleLordCompleted(BattleReport& report, const Battle& battle) {
    const TeamBattles& match = *GameManager::instance->teamBattles;
    const auto logs = match.lastTeamBattleLog;
    // A reference into the battle's setup, good while the request is put together. The handler
    // below outlives it and keeps the battle itself.
    const PopupSetupTeamParam& castle = battle->setup;
    report.Send(
        CastleLordCompletedRequest{.result = battle->result,
                                   .castleId = castle.castleId,
                                   .opponentId = castle.opponentId,
                                   .opponentServer = castle.opponentServer,
                                   .playerStatus = match.LastTeamPlayerStatus,
                                   .enemyStatus = match.LastteamEnemyStatus,
                                   .playerStatisticsTeam1 = logs[0]->playerStatistics,
                                   .opponentStatisticsTeam1 = logs[0]->opponentStatistics,
                                   .playerStatisticsTeam2 = logs[1]->playerStatistics,
                                   .opponentStatisticsTeam2 = logs[1]->opponentStatistics,
                                   .playerStatisticsTeam3 = logs[2]->playerStatistics,
                                   .opponentStatisticsTeam3 = logs[2]->opponentStatistics},
        [battle, logs](CastleLordCompletedResponse& answer, ClientDataPlayer&) -> BattleReport::Ending {
            UICachedDataManager::cachedListCastleBattleLog = logs;
            // A won match uses up the attacking formations. After a defeat they are kept.
            if (battle->result == BattleResult::WIN) FormationStore::Instance().castleLordAttack = kEmpty;
            PopupResult::Param result = BattleReport::ResultOf(battle);
            result.result = answer.battleResult;
            result.castleLordLogs = logs;
            return [result, reward = answer.botReward] {
                // The result is opened at once, by the second pair of brackets, so the popup with
                // the bot's reward comes after it and not underneath. Without such a reward it is
                // left out.
                BattleReport::ShowResult(result)();
                if (reward) OpenDialog<PopupReward>({.rewards = reward});
                UICachedDataManager::UpdateCastleLordRank();
            };
        },
        OnCastleRefused);
}

}  // namespace

void BattleReports::HandleTournamentBattleComplete(BattleReport& report, const Battle& battle) {
    const List<HeroTeam>& enemies = battle->setup.opponentTeam;
    // A team beyond the end of the list and a team with nobody in it are the same here: neither
    // has to be fought.
    const auto hasEnemies = [&](int team) { return team < enemies.Count() && !enemies[team].empty(); };
    const auto ids = GameManager::instance->teamBattles->tournamentBattleId;
    IsMatchOver(battle, ids, hasEnemies) ? RequestTournamentCompleted(report, battle) : FightNextTeam(report);
}

void BattleReports::HandleCastleLordBattleComplete(BattleReport& report, const Battle& battle) {
    TeamBattles& match = *GameManager::instance->teamBattles;
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    const HeroTeams& enemies = battle->setup.opponentCastleDefenseList;
    // Both sides are noted before IsMatchOver is called, since that moves battleTeam on. Done
    // later, the heroes would be looked up in, and saved under, the wrong team. Without a player
    // there are no teams, and the entry is empty.
    match.LastTeamPlayerStatus[match.battleTeam] =
        LeftOf(me ? me->GetCastleAttackingFormation() : HeroTeams(), *battle, true);
    match.LastteamEnemyStatus[match.battleTeam] = LeftOf(enemies, *battle, false);
    // Find is followed without a check, so Contains has to come first.
    const auto hasEnemies = [&](int team) { return enemies.Contains(team) && !enemies.Find(team)->empty(); };
    IsMatchOver(battle, match.castleLordBattleId, hasEnemies) ? RequestCastleLordCompleted(report, battle)
                                                              : FightNextTeam(report);
}

}  // namespace talvenor
