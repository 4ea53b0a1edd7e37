// How the battles of further modes are asked for.

#include "battle/GameManager.h"
#include "battle/GameMode.h"
#include "battle/flow/TeamBattles.h"
#include "battle/flow/UnitLoader.h"
#include "battle/units/SpecialUnits.h"
#include "data/ClientDataPlayer.h"
#include "data/PFDataManager.h"
#include "heroes/elder_tree/ElderTreeManager.h"
#include "heroes/team_setup/BattleStart.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "modes/castle_lord/CastleLordInfo.h"
#include "modes/trail/TSQuestValidation.h"
#include "net/messages/ArenaMessages.h"
#include "net/messages/BossMessages.h"
#include "net/messages/CastleLordMessages.h"
#include "net/messages/ClanMessages.h"
#include "net/messages/ClanWarMessages.h"
#include "net/messages/DungeonMessages.h"
#include "net/messages/EventMessages.h"
#include "net/messages/FriendExploreMessages.h"
#include "net/messages/MatrixMessages.h"
#include "net/messages/TrailAscensionMessages.h"
#include "pvp/PvpRewards.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/ClanWar.h"
#include "social/clan/ClientClanManager.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Outcome = BattleStart::Outcome;

PopupSetupTeamParam& Param() { return PopupSetupTeam::param; }

/// The computer's teams have no name.
void ForgetNameOfBot() {
    if (Param().opponentId == "bot") Param().opponentName = "";
}

const BattleStart kArena{GameMode::ARENA, [](Outcome started) {
                             const PopupSetupTeamParam& param = Param();
                             BattleStart::Send(ArenaBeginRequest{.opponentId = param.opponentId,
                                                                 .opponentName = param.opponentName,
                                                                 .opponentLevel = param.opponentLevel,
                                                                 .opponentAvatar = param.opponentAvatar,
                                                                 .isRevenge = param.isRevenge,
                                                                 .battleId = param.battleId,
                                                                 .opponentFrame = param.opponentFrame},
                                               started, [](ArenaBeginResponse& answer, ClientDataPlayer& me) {
                                                   const auto& reward = me.Data.KeyReward.ArenaReward;
                                                   if (answer.freeTicketUsed > 0 && reward)
                                                       reward->freeArenaTicketUsed = answer.freeTicketUsed;
                                               });
                         }};

const BattleStart kTournament{GameMode::TOURNAMENT, [](Outcome started) {
                                  ForgetNameOfBot();
                                  const PopupSetupTeamParam& param = Param();
                                  BattleStart::Send(
                                      TournamentBeginRequest{.opponentId = param.opponentId,
                                                             .opponentName = param.opponentName,
                                                             .opponentLevel = param.opponentLevel,
                                                             .opponentAvatar = param.opponentAvatar,
                                                             .opponentFrame = param.opponentFrame},
                                      started, [](TournamentBeginResponse& answer, ClientDataPlayer& me) {
                                          Param().team = 0;  // all three fight, from the first on
                                          UnitLoader::LoadPlayerHeroes(Param(), true);
                                          const auto& reward = me.Data.KeyReward.TournamentReward;
                                          if (answer.freeTicketUsed > 0 && reward)
                                              reward->freeTournamentTicketUsed = answer.freeTicketUsed;
                                          TeamBattles& battles = *GameManager::instance->teamBattles;
                                          battles.ForgetCourse();
                                          battles.tournamentBattleId = answer.tournamentBattleId;
                                          battles.LastPlayerTP = me.Statistic.TournamentPoint;
                                      });
                              }};

const BattleStart kCastle{GameMode::CASTLE_LORD, [](Outcome started) {
                              ForgetNameOfBot();
                              const PopupSetupTeamParam& param = Param();
                              BattleStart::Send(
                                  CastleLordBeginRequest{.opponentId = param.opponentId,
                                                         .opponentServer = param.opponentServer,
                                                         .opponentName = param.opponentName,
                                                         .opponentLevel = param.opponentLevel,
                                                         .opponentAvatar = param.opponentAvatar,
                                                         .opponentFrame = param.opponentFrame,
                                                         .castleId = param.castleId},
                                  started, [](CastleLordBeginResponse& answer, ClientDataPlayer& me) {
                                      Param().idxCastleFormation = 0;
                                      UnitLoader::LoadPlayerHeroesInCastleMode(Param(), false);
                                      const auto& info = me.Data.KeyCastleLord.castleLordInfo;
                                      if (answer.freeTicketUsed > 0 && info)
                                          info->freeTicket -= answer.freeTicketUsed;
                                      TeamBattles& battles = *GameManager::instance->teamBattles;
                                      battles.ForgetCourse();
                                      battles.castleLordBattleId = answer.castleLordBattleId;
                                  });
                          }};

const BattleStart kDungeon{GameMode::DUNGEON,
                           [](Outcome started) { BattleStart::Send(DungeonStartBattleRequest{}, started); }};
const BattleStart kSigil{GameMode::EVENT_LOST_SIGIL,
                         [](Outcome started) { BattleStart::Send(LostSigilBeginRequest{}, started); }};
const BattleStart kTrail{
    GameMode::TRAIL_ASCENSION, [](Outcome started) {
        BattleStart::Send(TrailAscensionStartBattleRequest{.floor = Param().floorTrailAscension,
                                                           .isHelp = !Param().playerIdToHelp.empty()},
                          started, [](TrailAscensionStartBattleResponse&, ClientDataPlayer&) {
                              TSQuestValidation::Instance().InitQuestCondition(Param().floorTrailAscension);
                          });
    }};

const BattleStart kMatrix{GameMode::MATRIX, [](Outcome started) {
                              BattleStart::Send(MatrixStartBattleRequest{.tileIndex = Param().tileIndex},
                                                started);
                          }};
/// Who defends a base comes with his elder tree; if that can't be had he fights without it.
void MeetDefender(const Outcome& started) {
    const auto& enemy = ClientClanManager::clanOpponentData;
    const auto base = enemy && enemy->clanWar
                          ? enemy->clanWar->GetOwnTowerDefenseBase(Param().clanTower, Param().clanDefBase)
                          : nullptr;
    ElderTreeManager::SetFriendElderTree(nullptr);
    if (!base || !base->memberAssigned) return started(true);
    GameManager::instance->opponentName = base->memberAssigned->displayName;
    PFDataManager::Instance().GetPlayerProfile(
        base->memberAssigned->playFabId, ClientDataPlayer::PlayerMe()->Statistic.Server,
        [started](const std::shared_ptr<ClientDataPlayer>& defender) {
            if (defender) ElderTreeManager::SetFriendElderTree(defender->Data.KeyElderTree.elderTreeInfo);
            started(true);
        },
        true);
}
const BattleStart kClanWar{
    GameMode::CLAN_WAR, [](Outcome started) {
        BattleStart::Send(
            ClanWarBattleBeginRequest{.tower = Param().clanTower, .defenseBase = Param().clanDefBase},
            [started](bool isAllowed) { isAllowed ? MeetDefender(started) : started(false); },
            [](ClanWarBattleBeginResponse& answer, ClientDataPlayer&) {
                GameManager::instance->clanWarBattleId = answer.battleId;
            });
    }};

// --- Bosses. The terms are what their servers keep them under.

const BattleStart kLunarBoss{
    GameMode::LUNAR_BOSS, [](Outcome started) {
        BattleStart::Send(LunarBossStartBattleRequest{.bossId = kDarkKnight, .bossName = "UI_DAKR_KNIGHT"},
                          started);
    }};
const BattleStart kNagaBoss{
    GameMode::NAGA_BOSS, [](Outcome started) {
        BattleStart::Send(NagaBossStartBattleRequest{.bossId = kNagaQueen, .bossName = "UI_NAGA_QUEEN"},
                          started);
    }};
const BattleStart kWorldBoss{GameMode::WORLD_BOSS, [](Outcome started) {
                                 BattleStart::Send(WorldBossStartBattleRequest{.bossName = "UI_DAKR_KNIGHT"},
                                                   started);
                             }};
/// The list of bosses waits below the team set-up.
void CloseHunting() { UIManager::Instance().HideDialog(UIDialogName::PopupClanHunting); }

void FightClanBoss(ClanBossType boss, const Outcome& started) {
    BattleStart::Send(ClanBossFightBeginRequest{.bossType = boss}, started,
                      [](ClanBossFightBeginResponse&, ClientDataPlayer&) { CloseHunting(); });
}
const BattleStart kKingOfLight{GameMode::CLAN_BOSS_KOL,
                               [](Outcome started) { FightClanBoss(ClanBossType::KING_OF_LIGHT, started); }};
const BattleStart kQueenOfDarkness{GameMode::CLAN_BOSS_QOD, [](Outcome started) {
                                       FightClanBoss(ClanBossType::QUEEN_OF_DARKNESS, started);
                                   }};
const BattleStart kFriendBoss{
    GameMode::FRIEND_BOSS, [](Outcome started) {
        BattleStart::Send(FriendExploreBossStartBattleRequest{.bossId = Param().bossId}, started,
                          [](FriendExploreBossStartBattleResponse&, ClientDataPlayer&) { CloseHunting(); });
    }};

}  // namespace
}  // namespace talvenor
