#include "Clans.h"

#include <algorithm>
#include <cctype>

#include "ClanMembership.h"
#include "ClanWars.h"
#include "ComputerPlayers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "engine/text/Strings.h"
#include "engine/values/Utf16.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigReward.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanName.h"
#include "model/social/ClanPlayer.h"
#include "model/social/ClanRoles.h"

namespace talvenor::backend {
namespace {

using Role = ClanRoleType;
using enum EClanSystemMessage;

/// Returns a name as it is compared with others: without spaces, and in small letters.
std::string Plain(const Text& name) { return ToLower(RemoveWhitespace(name)); }

/// Returns the name without spaces. Throws a Refusal if it is invalid or taken.
Text CheckedName(const Text& wanted, int server, Clans& clans) {
    const Text name = RemoveWhitespace(wanted);
    if (ClanName::FindError(name)) throw Refusal{Error::CLAN_NAME_INVALID};
    for (const StoredClan* other : clans.On(server))
        if (Plain(other->Info().name) == Plain(name)) throw Refusal{Error::CLAN_NAME_EXISTED};
    return name;
}
void CheckNotice(const Text& notice) {
    if (!ClanName::IsValidNotice(notice)) throw Refusal{Error::CLAN_NOTICE_EXCEED_MAX_LENGTH};
}
void CheckBadge(int badge, int level) {
    if (!GameConfigManager::configClanBadge->GetConfigById(badge))
        throw Refusal{Error::CLAN_BADGE_CONF_NOT_FOUND};
    if (badge >= GameConfigManager::configClan->GetConfigByLevel(level)->badgeUnlocked)
        throw Refusal{Error::CLAN_BADGE_NOT_UNLOCKED};
}

// --- Joining and leaving

ClanCreateResponse Create(StoredPlayer& player, const ClanCreateRequest& request, GameServer& server) {
    Clans& clans = server.AllClans();
    if (clans.Of(player)) throw Refusal{Error::CLAN_JOINED_ALREADY};
    const Text name = CheckedName(request.clanName, player.Statistic("server"), clans);
    CheckNotice(request.clanNotice);
    CheckBadge(request.clanBadge, 1);
    Pay(player, "GE", GameFormula::GemCostChangeOrCreateClan);
    StoredClan& clan = clans.Found({.name = name,
                                    .notice = request.clanNotice,
                                    .badge = request.clanBadge,
                                    .levelRequired = request.levelRequired,
                                    .lang = request.lang,
                                    .verificationType = request.clanVerification},
                                   player.Statistic("server"));
    Clans::Enter(player, clan);
    clans.Add(clan, player, Role::MASTER);
    return {.clanId = clan.Id()};
}

JoinClanResponse Join(StoredPlayer& player, const JoinClanRequest& request, GameServer& server) {
    Clans& clans = server.AllClans();
    StoredClan* clan = clans.Find(request.clanId);
    if (clans.Of(player)) throw Refusal{Error::CLAN_JOINED_ALREADY};
    if (!clan || clan->clan.serverId != player.Statistic("server")) throw Refusal{Error::CLAN_NOT_EXISTED};
    const SharedClanInfo& info = clan->Info();
    // Players who are back after a long absence may change clans without waiting.
    const bool isFreeToMove =
        request.ignorePenalty && UtcTime::Now() < player.Section<ComebackLoginReward>().EventConcludeAt;
    if (!isFreeToMove && UtcTime::Now() < player.Section<ClanActivity>().nextCanJoinClan)
        throw Refusal{Error::CLAN_JOIN_TIME_PENALTY};
    if (const int error = info.FindJoinError(player.Statistic("level"), clan->clan.members.Count()))
        throw Refusal{error};
    if (info.verificationType == ClanVerificationType::INVITE_ONLY) {
        if (std::ranges::any_of(clan->clan.applications,
                                [&](const auto& one) { return one->playFabId == player.id; }))
            throw Refusal{Error::CLAN_SENT_APPLICANT};
        player.Edit<ClanApply>([&](auto& applied) {
            applied.RemoveApply(clan->Id());
            applied.listApplies.push_back(clan->Id());
        });
        clans.Apply(*clan, player);
        return {.clanInfo = clan->clan.sharedInfo, .sentApplication = true};
    }
    Clans::Enter(player, *clan);
    clans.Add(*clan, player);
    return {.clanInfo = clan->clan.sharedInfo,
            .members = clan->clan.members,
            .messageHistory = std::make_shared<ClanChatHistory>(clan->history),
            .joinedClanWar = clan->war.isOn,
            .seasonClanWar = ClanWars::SeasonAt(UtcTime::Now())};
}

LeaveClanResponse Leave(StoredPlayer& player, const LeaveClanRequest&, GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    if (me.role == Role::MASTER && clan.clan.members.Count() > 1)
        throw Refusal{Error::CLAN_MASTER_LEAVE_INVALID};
    Clans::Leave(player);
    clans.Broadcast(clan, {.senderId = player.id, .sysMsg = PLAYER_LEFT_CLAN, .customData = me.displayName},
                    player.id);
    clans.Remove(clan, player.id);
    return {};
}

ClanKickMemberResponse Kick(StoredPlayer& player, const ClanKickMemberRequest& request, GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server, Role::DEPUTY);
    const ClanMember* member = clan.clan.FindMemberById(request.playerId);
    if (!member) throw Refusal{Error::CLAN_MEMBER_KICK_NOT_EXISTED};
    if (member->role == Role::MASTER) throw Refusal{Error::CLAN_KICK_ADMIN};
    if (member->role >= me.role) throw Refusal{Error::CLAN_KICK_SAME_ROLE};
    // The record of a player who comes from a backup may name another clan.
    if (StoredPlayer* kicked = clans.PlayerOf(*member); kicked && clans.Of(*kicked) == &clan)
        server.Change(*kicked, [&] { Clans::Leave(*kicked); });
    clans.Broadcast(clan, {.senderId = player.id,
                           .sysMsg = PLAYER_BE_KICKED,
                           .customData = ToJson(Map<Text, Text>{{member->playFabId, member->displayName}})});
    clans.Remove(clan, request.playerId);
    return {};
}

ClanApplicationResponse Decide(StoredPlayer& player, const ClanApplicationRequest& request,
                               GameServer& server) {
    using enum ClanApplicationAct;
    const auto [clans, clan, me] = MembershipOf(player, server, Role::DEPUTY);
    const bool isAll = request.action == ACCEPT_ALL || request.action == REFUSE_ALL;
    List<Text> ids = kEmpty;
    for (const auto& one : clan.clan.applications)
        if (isAll || one->playFabId == request.playFabId) ids.push_back(one->playFabId);
    if (ids.empty()) throw Refusal{Error::CLAN_APPLICANT_NOT_FOUND};
    const bool isAccepted = request.action == ACCEPT || request.action == ACCEPT_ALL;
    const int places = GameConfigManager::configClan->GetConfigByLevel(clan.Info().level)->maxMember;
    if (isAccepted && clan.clan.members.Count() + ids.Count() > places) throw Refusal{Error::CLAN_MAX_MEMBER};
    clans.Change(clan, [&] {
        for (const Text& id : ids) {
            StoredPlayer* applicant = server.Players().Find(id);
            if (applicant && isAccepted) clans.Accept(clan, *applicant);
            clan.clan.RemoveApplication(id);
        }
    });
    return {};
}

// --- Roles and settings

EClanSystemMessage NewsOf(Role before, Role now) {
    if (now == Role::ELDER) return before < now ? PLAYER_PROMOTED_TO_ELDER : PLAYER_DEMOTED_TO_ELDER;
    return now == Role::MASTER   ? PLAYER_PROMOTED_TO_CLAN_MASTER
           : now == Role::DEPUTY ? PLAYER_PROMOTED_TO_CLAN_DEPUTY
                                 : PLAYER_DEMOTED_TO_MEMBER;
}

ClanChangeRoleResponse ChangeRole(StoredPlayer& player, const ClanChangeRoleRequest& request,
                                  GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    ClanMember* member = clan.clan.FindMemberById(request.playFabId);
    if (!member) throw Refusal{Error::CLAN_MEMBER_NOT_EXISTED};
    if (const int error = ClanRoles::FindError(clan.clan, me, *member, request.newRole)) throw Refusal{error};

    const auto change = [&](ClanMember& whose, Role role) {
        const EClanSystemMessage news = NewsOf(std::exchange(whose.role, role), role);
        clans.Broadcast(clan, {.senderId = whose.playFabId, .sysMsg = news, .customData = whose.displayName});
    };
    clans.Change(clan, [&] {
        change(*member, request.newRole);
        if (request.newRole == Role::MASTER) change(me, Role::MEMBER);
    });
    return {};
}

ClanChangeSettingResponse ChangeSetting(StoredPlayer& player, const ClanChangeSettingRequest& request,
                                        GameServer& server) {
    constexpr int kName = 0;
    const auto [clans, clan, me] = MembershipOf(player, server, Role::DEPUTY);
    clans.Change(clan, [&] {
        SharedClanInfo& info = clan.Info();
        if (request.typeSetting == kName) {
            const Text name = CheckedName(request.clanName, clan.clan.serverId, clans);
            Pay(player, "GE", GameFormula::GemCostChangeOrCreateClan);
            info.name = name;
            for (const auto& one : clan.clan.members)
                if (StoredPlayer* named = clans.PlayerOf(*one); named && named != &player)
                    server.Change(*named, [&] { named->notes[Clans::kNameNote] = name; });
            player.notes[Clans::kNameNote] = name;
        } else {
            CheckNotice(request.clanNotice);
            if (request.badgeId != info.badge) CheckBadge(request.badgeId, info.level);
            info.notice = request.clanNotice;
            info.badge = request.badgeId;
            info.levelRequired = request.levelRequired;
            info.verificationType = request.verificationType;
            info.lang = request.lang;
        }
        clans.Broadcast(
            clan, {.senderId = player.id, .sysMsg = PLAYER_CHANGED_SETTING, .customData = ToJson(info)});
    });
    return {};
}

// --- Search and information

ClanSearchResponse Search(StoredPlayer& player, const ClanSearchRequest& request, GameServer& server) {
    constexpr int kMax = 20;
    const std::string wanted = Plain(request.keySearch);
    ClanSearchResponse found{.clans = kEmpty, .clanCountMembers = kEmpty};
    for (const StoredClan* clan : server.AllClans().On(player.Statistic("server"))) {
        const SharedClanInfo& info = clan->Info();
        // Computer players speak every language.
        const bool speaksIt = clan->house || request.lang.empty() || info.lang == request.lang;
        const bool isOpen = info.verificationType != ClanVerificationType::CLOSED && !clan->IsFull();
        const bool fits =
            wanted.empty() ? speaksIt && isOpen : Plain(info.name).find(wanted) != std::string::npos;
        if (!fits || found.clans.Count() == kMax) continue;
        found.clans.push_back(clan->clan.sharedInfo);
        found.clanCountMembers.push_back(clan->clan.members.Count());
    }
    return found;
}

ClanGetInfoResponse GetInfo(StoredPlayer& player, const ClanGetInfoRequest& request, GameServer& server) {
    Clans& clans = server.AllClans();
    const StoredClan* clan = clans.Find(request.clanId);
    const bool isMine = clan && clan == clans.Of(player);
    // The player's record still says that he is in this clan, but he is not.
    if (!isMine && player.Section<ClanPersistenceInfo>().id == request.clanId) {
        player.SetSection(ClanPersistenceInfo{.id = ""});
        player.notes.Remove(Clans::kNameNote);
        ClanGetInfoResponse gone;  // a refusal would undo this change
        gone.Header.Error = Error::CLAN_PLAYER_REQUEST_HAD_LEFT;
        return gone;
    }
    if (!clan) throw Refusal{Error::CLAN_NOT_EXISTED};
    ClanGetInfoResponse answer{.sharedInfo = clan->clan.sharedInfo,
                               .isMyClan = isMine,
                               .countMember = clan->clan.members.Count(),
                               .joinedClanWar = clan->war.isOn,
                               .seasonClanWar = ClanWars::SeasonAt(UtcTime::Now())};
    if (!isMine) return answer;
    clans.RefreshPlayerData(*clan);
    answer.applications = clan->clan.applications;
    answer.blocks = clan->clan.blocks;
    answer.messageHistory = std::make_shared<ClanChatHistory>(clan->history);
    answer.memberMe = std::make_shared<ClanMember>(*clan->clan.FindMemberById(player.id));
    return answer;
}

ClanGetMembersResponse GetMembers(StoredPlayer& player, const ClanGetMembersRequest& request,
                                  GameServer& server) {
    Clans& clans = server.AllClans();
    const StoredClan* clan = clans.Find(request.clanId);
    if (!clan) throw Refusal{Error::CLAN_NOT_EXISTED};
    clans.RefreshPlayerData(*clan);
    ClanGetMembersResponse answer{
        .members = clan->clan.members, .isPlayerClan = clan == clans.Of(player), .listOnline = kEmpty};
    for (int i = 0; i < answer.members.Count(); ++i) {
        const StoredPlayer* member = clans.PlayerOf(*answer.members[i]);
        if (member &&
            (member->isOnline || (ComputerPlayers::Is(*member) && !ComputerPlayers::StatusOf(*member))))
            answer.listOnline.push_back(i);
    }
    return answer;
}

// --- Chat and check-in

ClanGetChatHistoryResponse GetHistory(StoredPlayer& player, const ClanGetChatHistoryRequest&,
                                      GameServer& server) {
    return {.chatHistory = std::make_shared<ClanChatHistory>(MembershipOf(player, server).clan.history)};
}

ClanChatResponse Chat(StoredPlayer& player, const ClanChatRequest& request, GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    for (const auto& line :
         MakeChatLines(clans, clan, player, std::string(request.GetValidMessage()), request.emote))
        clans.Broadcast(clan, *line);
    return {};
}

const SavedKey kCheckIn("clanCheckIn"),  // the day
    kCheckInClan("clan of the check-in");

ClanCheckInResponse CheckIn(StoredPlayer& player, const ClanCheckInRequest&, GameServer& server) {
    const auto [clans, clan, me] = MembershipOf(player, server);
    auto activity = player.Section<ClanActivity>();
    if (activity.checkIn) throw Refusal{Error::CLAN_CHECKED_IN_ALREADY};
    activity.checkIn = 1;
    player.SetSection(activity);
    player.session[kCheckIn] = DayOf(UtcTime::Now());
    player.notes[kCheckInClan] = clan.Id();
    const auto given = Give(player, ConfigReward::Of("CLAN_CHECK_IN"));
    if (!me.checkedIn) clans.CheckIn(clan, me);
    return {.giftPack = given};
}

/// Rewards players for their last check-in, by the number of members who checked in that day. Older records
/// don't name the clan.
const PeriodicUpdate checkInAnew("clan check-in", DayOf, [](StoredPlayer& player, GameServer& server) {
    auto activity = player.Section<ClanActivity>();
    if (!activity.checkIn) return;
    activity.checkIn = 0;
    player.SetSection(activity);
    const StoredClan* clan =
        server.AllClans().Find(player.notes.Get(kCheckInClan, player.Section<ClanPersistenceInfo>().id));
    const int members = clan ? clan->checkedInOn.Get(player.session.Get(kCheckIn)) : 0;
    const auto* milestone = GameConfigManager::configClanCheckIn->GetConfigByMemberCheckedIn(members);
    if (members == 0 || !milestone) return;
    GiftPack reward;
    reward.IncClanCoin(milestone->clanCoinReward);
    reward.IncGold(milestone->goldReward);
    player.serverRewards.push_back(Give(player, reward));
});

const Answers answers(Create, Join, Leave, Kick, Decide, ChangeRole, ChangeSetting, Search, GetInfo,
                      GetMembers, GetHistory, Chat, CheckIn);

}  // namespace
}  // namespace talvenor::backend
