#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "foundation/UtcTime.h"
#include "model/data/PlayerNotice.h"
#include "model/net/messages/ClanWarMessages.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "social/SocialSignals.h"
#include "social/clan/ClanRequest.h"

namespace talvenor {

using clan_request::Ask;
using clan_request::Hear;
using clan_request::Send;

int ClientClanManager::SeasonClanWar() { return myClan ? myClan->seasonClanWar : 1; }

bool ClientClanManager::IsPlayerJoinedClanWar() {
    return myClan && myClan->clanWar && myClan->clanWar->IsMemberAssigned(Me().PlayerId);
}

bool ClientClanManager::HasChangedClanWarPhaseNoti() {
    const auto& notices = PFDataManager::Instance().notices;
    return myClan && myClan->sharedInfo && notices &&
           notices->tickClanWarPhaseChanged < UtcTime::CurrentSeconds();
}

void ClientClanManager::ClearClanWar() {
    clanWarleaderboard = kEmpty;
    clanWarHOF = kEmpty;
    clanWarLog = kEmpty;
    dtTimeUpdateLeaderboard = dtTimeUpdateWarLog = {};
    clanOpponentData = nullptr;
}

// --- Bases

void ClientClanManager::RequestAssign(int tower, int defBase, const Heroes& listHeroes,
                                      Done<ClanWarAssignDefenseBaseResponse> done) {
    Send(ClanWarAssignDefenseBaseRequest{.tower = tower, .defenseBase = defBase, .listHeroes = listHeroes},
         std::move(done), [=](ClanWarAssignDefenseBaseResponse&, const Hear& tell) {
             const auto war = myClan ? myClan->clanWar : nullptr;
             if (const auto base = war ? war->GetOwnTowerDefenseBase(tower, defBase) : nullptr) {
                 if (const ClanMember* me = MemberMeInfo())
                     base->memberAssigned = std::make_shared<ClanPlayer>(*me);
                 base->listHeroes = listHeroes;
             }
             tell();
             Messages::Send(MessageType::OnClanWarUpdate, false);
         });
}

void ClientClanManager::RequestSwitchBase(int towerSrc, int defBaseSrc, int towerDest, int defBaseDest,
                                          Done<ClanWarSwitchAssignBaseResponse> done) {
    Send(ClanWarSwitchAssignBaseRequest{.tower = towerSrc,
                                        .defenseBase = defBaseSrc,
                                        .towerTarget = towerDest,
                                        .defenseBaseTarget = defBaseDest},
         std::move(done), [](ClanWarSwitchAssignBaseResponse&, const Hear& tell) {
             tell();
             Messages::Send(MessageType::OnClanWarUpdate, false);
         });
}

void ClientClanManager::RequestWithdraw(int tower, int defBase, Done<ClanWarWithdrawResponse> done) {
    Send(ClanWarWithdrawRequest{.tower = tower, .defenseBase = defBase}, std::move(done),
         [](ClanWarWithdrawResponse&, const Hear& tell) {
             tell();
             Messages::Send(MessageType::OnClanWarUpdate, false);
         });
}

// --- Battles

void ClientClanManager::OnBaseFought(int tower, int defBase, int conquestPoint) {
    const auto war = clanOpponentData ? clanOpponentData->clanWar : nullptr;
    const auto base = war ? war->GetOwnTowerDefenseBase(tower, defBase) : nullptr;
    if (!base) return;
    base->conquestPoint = conquestPoint;
    if (conquestPoint < 1) base->status = ClanTowerStatus::DESTROYED;
}

// --- Requests that answer from a cache

void ClientClanManager::RequestGetLeaderboard(Done<ClanWarGetLeaderboardResponse> done) {
    constexpr int kCacheSeconds = 10 * UtcTime::SECOND_IN_MINUTE;
    if (UtcTime::Now() <= dtTimeUpdateLeaderboard && !clanWarleaderboard.empty()) {
        ClanWarGetLeaderboardResponse known;
        known.data = clanWarleaderboard;
        return done(&known, 0);
    }
    const auto take = [](ClanWarGetLeaderboardResponse& answer, const Hear& tell) {
        clanWarleaderboard = answer.data;
        dtTimeUpdateLeaderboard = UtcTime::Now().AddSeconds(kCacheSeconds);
        tell();
    };
    Ask(ClanWarGetLeaderboardRequest{}, done, take, done.screen);
}

void ClientClanManager::RequestGetHallOfFame(Done<ClanWarGetHallOfFameResponse> done) {
    if (!clanWarHOF.empty()) {
        ClanWarGetHallOfFameResponse known;
        known.data = clanWarHOF;
        return done(&known, 0);
    }
    const auto take = [](ClanWarGetHallOfFameResponse& answer, const Hear& tell) {
        clanWarHOF = answer.data;
        tell();
    };
    Ask(ClanWarGetHallOfFameRequest{}, done, take, done.screen);
}

void ClientClanManager::RequestGetWarLog(int towerId, Done<ClanWarGetWarLogResponse> done) {
    if (UtcTime::Now() <= dtTimeUpdateWarLog && clanWarLog.Contains(towerId)) {
        ClanWarGetWarLogResponse known;
        known.data = clanWarLog.Get(towerId);
        return done(&known, 0);
    }
    const auto take = [=](ClanWarGetWarLogResponse& answer, const Hear& tell) {
        if (UtcTime::Now() > dtTimeUpdateWarLog) clanWarLog.clear();  // the other towers' logs are old, too
        clanWarLog[towerId] = answer.data;
        dtTimeUpdateWarLog = UtcTime::Now().AddSeconds(UtcTime::SECOND_IN_MINUTE);
        tell();
    };
    Ask(ClanWarGetWarLogRequest{.towerId = towerId}, done, take, done.screen);
}

// --- Everything else

void ClientClanManager::RequestGetLogMemberStatus(Done<ClanWarGetLogMemberStatusResponse> done) {
    Ask(ClanWarGetLogMemberStatusRequest{}, done);
}
void ClientClanManager::RequestGetWarResult(Done<ClanWarGetWarResultResponse> done) {
    Ask(ClanWarGetWarResultRequest{}, done);
}
void ClientClanManager::RequestGetClanWarData(Done<ClanWarGetDataResponse> done) {
    Send(ClanWarGetDataRequest{}, std::move(done), [](ClanWarGetDataResponse& answer, const Hear& tell) {
        if (myClan) myClan->clanWar = answer.playerData;
        clanOpponentData = answer.opponentData;
        listWarChat = kEmpty;
        if (answer.chatHistory) listWarChat = answer.chatHistory->messageHistory;
        tell();
    });
}
void ClientClanManager::TellWarResultIsSeen() { ServerAPINetwork::Tell(ClanWarUpdateWarResultRequest{}); }
void ClientClanManager::RequestSendChatClanWar(const Text& text, int emote,
                                               Done<ClanWarSendChatResponse> done) {
    Ask(ClanWarSendChatRequest{.textMessage = text, .emote = emote}, done);
}

}  // namespace talvenor
