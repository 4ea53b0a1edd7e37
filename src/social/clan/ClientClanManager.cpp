#include "social/clan/ClientClanManager.h"

#include <algorithm>
#include <map>

#include "data/Me.h"
#include "data/PFDataManager.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "foundation/SessionReset.h"
#include "foundation/UtcTime.h"
#include "model/data/PlayerNotice.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/ClanMessages.h"
#include "model/social/ClanActivity.h"
#include "model/social/ClanChat.h"
#include "model/social/ClanPlayer.h"
#include "model/social/MasterClan.h"
#include "net/NetSignals.h"
#include "net/api/ServerErrorHandler.h"
#include "platform/GameAnalytic.h"
#include "social/SocialSignals.h"
#include "social/clan/ClanRequest.h"
#include "ui/UIDialogName.h"
#include "ui/UIManager.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

using clan_request::Ask;
using clan_request::Hear;
using clan_request::Send;
using Reason = ClientClanManager::Reason;

namespace {

std::shared_ptr<ClanChatHistory> messageHistory;

/// Loads the clan, with everything that was missed while the connection was lost, or notices that the player
/// has been sent away meanwhile.
void LoadMyClan() {
    if (Me().IsJoinedClan())
        ClientClanManager::RequestGetClanInfo(Me().Data.KeyClan.info->id);
    else if (ClientClanManager::myClan)
        ClientClanManager::EndMembership(Reason::KICKED);
}
/// Notices from a refused request that the player was sent away. If he has just left himself, CLAN_NOT_JOINED
/// is no news.
void OnRefused(int error) {
    const bool isNews = ClientClanManager::myClan || Me().IsJoinedClan();
    if (error == NetAPIErrorCode::CLAN_PLAYER_REQUEST_HAD_LEFT ||
        (error == NetAPIErrorCode::CLAN_NOT_JOINED && isNews))
        ClientClanManager::EndMembership(Reason::KICKED);
}
const bool followsSession = [] {
    OnSessionReset().Add<&ClientClanManager::ClearAll>();
    APINetworkHandler::OnFirstConnected().Add([](ClientDataPlayer&) {
        ClientClanManager::ClearAll();
        LoadMyClan();
    });
    Messages::Of(MessageType::OnReLoginSuccessful).Add([] {
        ClientClanManager::ClearClanWar();  // the war has gone on meanwhile
        LoadMyClan();
    });
    ServerErrorHandler::OnRefused().Add<&OnRefused>();
    return true;
}();

/// Closes all dialogs about the clan, and tells the player why.
void CloseClanDialogs() {
    using enum UIDialogName;
    for (const UIDialogName name :
         {PopupChangeClanBadge, PopupClanApplication, PopupClanCheckIn, PopupClanGiftReward, PopupClanHunting,
          PopupClanHuntingLog, PopupClanLog, PopupClanMember, PopupClanSettings, PopupClanWar})
        UIManager::Instance().HideDialog(name);
    UIManager::Instance().ShowMessage(Translate("UI_YOU_HAD_BEEN_KICKED"));
}

}  // namespace

RequestSender& clan_request::SenderOf(int command) {
    static std::map<int, RequestSender> all;
    return all[command];
}
bool ClientClanManager::IsRequesting(int command) { return clan_request::SenderOf(command).IsAwaited(); }

void ClientClanManager::ClearAll() {
    myClan = nullptr;
    messageHistory = nullptr;
    ClearClanWar();
}

void ClientClanManager::EndMembership(Reason why) {
    const bool wasKicked = why == Reason::KICKED;
    ClearAll();
    if (ClientDataPlayer* me = PlayerMe(); me && me->Data.KeyClan.info) me->Data.KeyClan.info->Reset();
    Messages::Send(wasKicked ? MessageType::OnClanPlayerMeBeKicked : MessageType::OnClanPlayerMeLeft);
    if (wasKicked) CloseClanDialogs();
}

// --- Stored data

ClanChatHistory& ClientClanManager::MessageHistory() {
    if (!messageHistory) messageHistory = std::make_shared<ClanChatHistory>();
    return *messageHistory;
}
List<std::shared_ptr<ClanCommonMessage>> ClientClanManager::GetListActivityLogs() {
    return messageHistory ? messageHistory->ToListActivityLog() : nullptr;
}

bool ClientClanManager::MayJoin(const SharedClanInfo& clan) {
    const int error = clan.FindJoinError(Me().Statistic.Level, clan.CountMember);
    if (error == NetAPIErrorCode::CLAN_LEVEL_REQUIRED_NOT_ENOUGH) ShowFloatingText("UI_NOT_ENOUGH_LEVEL");
    if (error == NetAPIErrorCode::CLAN_MAX_MEMBER) ShowFloatingText("CLAN_MAX_MEMBER");
    if (error == NetAPIErrorCode::CLAN_CLOSED) ShowFloatingText("UI_CLAN_IS_CLOSED");
    return error == 0;
}

ClanMember* ClientClanManager::MemberMeInfo() {
    return myClan ? myClan->FindMemberById(Me().PlayerId) : nullptr;
}
ClanRoleType ClientClanManager::MyRole() {
    const ClanMember* me = MemberMeInfo();
    return me ? me->role : ClanRoleType::MEMBER;
}
bool ClientClanManager::CanManageClanSetting() { return MyRole() >= ClanRoleType::DEPUTY; }

void ClientClanManager::AddMemberToMyClan(const std::shared_ptr<ClanMember>& member) {
    if (!myClan || !member) return;
    if (!myClan->FindMemberById(member->playFabId)) myClan->members.push_back(member);
    ++myClan->sharedInfo->CountMember;
}
void ClientClanManager::RemoveMember(const Text& playerId) {
    if (!myClan) return;
    std::erase_if(myClan->members, [&](const auto& one) { return one && one->playFabId == playerId; });
    --myClan->sharedInfo->CountMember;
}

bool ClientClanManager::HasClanGiftNoticeAvailable() {
    if (!myClan || !myClan->sharedInfo) return false;
    const auto& notices = PFDataManager::Instance().notices;
    const DateTime seen = notices ? notices->dateTimeNewGift : DateTime();
    return std::ranges::any_of(myClan->sharedInfo->giftCandidates, [&](const auto& gift) {
        return gift && gift->playerBought && gift->playerBought->playFabId != Me().PlayerId &&
               gift->timeExpired > std::max(seen, UtcTime::Now());
    });
}

// --- Joining and leaving

void ClientClanManager::RequestCreateClan(const Text& clanName, const Text& clanNotice, int clanBadge,
                                          int levelRequired, ClanVerificationType verificationType,
                                          const Text& lang, Done<ClanCreateResponse> done) {
    const auto found = [=](ClanCreateResponse& answer, const Hear& tell) {
        const ClientDataPlayer& me = Me();
        auto founder = std::make_shared<ClanMember>();
        founder->playFabId = me.PlayerId;
        founder->entityId = me.EntityKey;
        founder->displayName = me.Profile.DisplayName();
        founder->level = me.Statistic.Level;
        founder->server = me.Statistic.Server;
        founder->avatar = me.Statistic.Avatar;
        founder->frame = me.Statistic.Frame;
        founder->role = ClanRoleType::MASTER;
        founder->loginAt = UtcTime::CurrentSeconds();
        myClan = std::make_shared<MasterClan>();
        *myClan->sharedInfo = {.id = answer.clanId,
                               .name = clanName,
                               .notice = clanNotice,
                               .badge = clanBadge,
                               .levelRequired = levelRequired,
                               .lang = lang,
                               .verificationType = verificationType,
                               .CountMember = 1};
        myClan->members = {founder};
        tell();
        Messages::Send(MessageType::OnClanPlayerCreated);
    };
    Send(ClanCreateRequest{.clanName = clanName,
                           .clanNotice = clanNotice,
                           .clanBadge = clanBadge,
                           .levelRequired = levelRequired,
                           .clanVerification = verificationType,
                           .lang = lang},
         std::move(done), found);
}

void ClientClanManager::RequestJoinClan(const Text& clanId, Done<JoinClanResponse> done, bool ignorePenalty) {
    Send(JoinClanRequest{.clanId = clanId, .ignorePenalty = ignorePenalty}, std::move(done),
         [=](JoinClanResponse& answer, const Hear& tell) {
             if (!answer.sentApplication && answer.clanInfo) {
                 myClan = std::make_shared<MasterClan>();
                 myClan->sharedInfo = answer.clanInfo;
                 myClan->sharedInfo->CountMember = std::max(answer.members.Count(), 1);
                 myClan->members = answer.members;
                 for (const auto& member : myClan->members)  // who is online is only in another answer
                     if (member) member->status = static_cast<int>(member->loginAt);
                 myClan->joinedClanWar = answer.joinedClanWar;
                 myClan->seasonClanWar = answer.seasonClanWar;
                 messageHistory = answer.messageHistory;
                 Messages::Send(MessageType::OnClanPlayerMeJoinedClan);
             }
             PFDataManager::Instance().EditNotices(
                 [](PlayerNotice& notices) { notices.dateTimeNewGift = {}; });
             tell();
             GameAnalytic::JoinClan(clanId);
         });
}

void ClientClanManager::RequestLeaveClan(Done<LeaveClanResponse> done) {
    Send(LeaveClanRequest{}, std::move(done), [](LeaveClanResponse&, const Hear& tell) {
        EndMembership(Reason::LEFT);
        tell();
    });
}

void ClientClanManager::RequestSearchClan(const Text& keySearch, const Text& lang,
                                          Done<ClanSearchResponse> done) {
    const auto take = [](ClanSearchResponse& answer, const Hear& tell) {
        const int known = std::min(answer.clans.Count(), answer.clanCountMembers.Count());
        for (int i = 0; i < known; ++i)
            if (answer.clans[i]) answer.clans[i]->CountMember = answer.clanCountMembers[i];
        tell();
    };
    Ask(ClanSearchRequest{.keySearch = keySearch, .lang = lang}, done, take,
        keySearch.empty() ? kNobody : done.screen);
}

// --- Members

void ClientClanManager::RequestKickMember(const Text& memberPlayFabId, Done<ClanKickMemberResponse> done) {
    Send(ClanKickMemberRequest{.playerId = memberPlayFabId}, std::move(done),
         [=](ClanKickMemberResponse&, const Hear& tell) {
             // The new number of members comes with the news that all members get.
             if (myClan)
                 std::erase_if(myClan->members,
                               [&](const auto& one) { return one && one->playFabId == memberPlayFabId; });
             tell();
         });
}

void ClientClanManager::RequestHandleApplicant(const Text& playFabId, ClanApplicationAct act,
                                               Done<ClanApplicationResponse> done) {
    using enum ClanApplicationAct;
    const auto remove = [=] {
        if (myClan && (act == ACCEPT_ALL || act == REFUSE_ALL))
            myClan->applications = kEmpty;
        else if (myClan)
            myClan->RemoveApplication(playFabId);
    };
    Send(
        ClanApplicationRequest{.playFabId = playFabId, .action = act}, std::move(done),
        [=](ClanApplicationResponse&, const Hear& tell) {
            remove();
            tell();
            Messages::Send(act == ACCEPT || act == ACCEPT_ALL ? MessageType::OnClanAcceptApplicant
                                                              : MessageType::OnClanRemoveApplicant);
        },
        [=](int error) {  // another officer was faster, or another clan
            if (error != NetAPIErrorCode::CLAN_APPLICANT_NOT_FOUND) return;
            remove();
            Messages::Send(MessageType::OnClanRemoveApplicant);
        });
}

void ClientClanManager::RequestChangeRoleMember(const Text& targetPlayerId, ClanRoleType targetRole,
                                                Done<ClanChangeRoleResponse> done) {
    Send(ClanChangeRoleRequest{.playFabId = targetPlayerId, .newRole = targetRole}, std::move(done),
         [=](ClanChangeRoleResponse&, const Hear& tell) {
             if (targetRole == ClanRoleType::MASTER) {
                 if (ClanMember* me = MemberMeInfo()) me->role = ClanRoleType::MEMBER;
                 Messages::Send(MessageType::OnClanPlayerMeChangedRole, ClanRoleType::MEMBER);
             }
             if (ClanMember* target = myClan ? myClan->FindMemberById(targetPlayerId) : nullptr)
                 target->role = targetRole;
             tell();
         });
}

void ClientClanManager::RequestFetchMembers(const Text& clanId, Done<ClanGetMembersResponse> done,
                                            bool isTapped) {
    const auto take = [](ClanGetMembersResponse& answer, const Hear& tell) {
        std::erase(answer.members, nullptr);
        for (int i = 0; i < answer.members.Count(); ++i) {
            ClanMember& member = *answer.members[i];
            member.status = answer.listOnline.Contains(i) ? 0 : static_cast<int>(member.loginAt);
        }
        if (answer.isPlayerClan && myClan) {
            myClan->members = answer.members;
            myClan->sharedInfo->CountMember = std::max(answer.members.Count(), 1);
        }
        tell();
    };
    ClanGetMembersRequest question{.clanId = clanId};
    isTapped ? Send(std::move(question), std::move(done), take) : Ask(std::move(question), done, take);
}

// --- The clan itself

void ClientClanManager::RequestChangeClanName(const Text& newName, Done<ClanChangeSettingResponse> done) {
    Send(ClanChangeSettingRequest{.typeSetting = 0, .clanName = newName, .clanNotice = "", .lang = "en"},
         std::move(done), [=](ClanChangeSettingResponse&, const Hear& tell) {
             if (myClan) myClan->sharedInfo->name = newName;
             tell();
         });
}

void ClientClanManager::RequestChangeClanOtherSetting(const Text& notice, int badgeId, int levelRequired,
                                                      ClanVerificationType verificationType, const Text& lang,
                                                      Done<ClanChangeSettingResponse> done) {
    const Text language = lang.empty() ? Text("en") : lang;
    Send(ClanChangeSettingRequest{.typeSetting = 1,
                                  .clanName = "",
                                  .clanNotice = notice,
                                  .badgeId = badgeId,
                                  .levelRequired = levelRequired,
                                  .verificationType = verificationType,
                                  .lang = language},
         std::move(done), [=](ClanChangeSettingResponse&, const Hear& tell) {
             if (myClan) {
                 SharedClanInfo& clan = *myClan->sharedInfo;
                 clan.notice = notice;
                 clan.badge = badgeId;
                 clan.levelRequired = levelRequired;
                 clan.verificationType = verificationType;
                 clan.lang = language;
             }
             tell();
         });
}

/// Replaces the clan, but keeps the known war and members, which come in other answers.
static void TakeOver(const ClanGetInfoResponse& answer) {
    auto clan = std::make_shared<MasterClan>();
    clan->sharedInfo = answer.sharedInfo;
    clan->sharedInfo->CountMember = answer.countMember;
    clan->applications = answer.applications;
    clan->blocks = answer.blocks;
    clan->joinedClanWar = answer.joinedClanWar;
    clan->seasonClanWar = answer.seasonClanWar;
    const auto& before = ClientClanManager::myClan;
    if (before && before->sharedInfo->id == clan->sharedInfo->id) {
        clan->clanWar = before->clanWar;
        clan->members = before->members;
    }
    if (const auto& me = answer.memberMe) {
        std::erase_if(clan->members, [&](const auto& one) { return one && one->playFabId == me->playFabId; });
        clan->members.insert(clan->members.begin(), me);
    }
    ClientClanManager::myClan = clan;
    messageHistory = answer.messageHistory;
    UINotificationManager::CheckNoticeClan();
}

void ClientClanManager::RequestGetClanInfo(const Text& clanId, Done<ClanGetInfoResponse> done) {
    Ask(ClanGetInfoRequest{.clanId = clanId}, done, [](ClanGetInfoResponse& answer, const Hear& tell) {
        if (answer.isMyClan && answer.sharedInfo) TakeOver(answer);
        tell();
    });
}

void ClientClanManager::RequestGetChatHistory(Done<ClanGetChatHistoryResponse> done) {
    Ask(ClanGetChatHistoryRequest{}, done, [](ClanGetChatHistoryResponse& answer, const Hear& tell) {
        messageHistory = answer.chatHistory;
        tell();
    });
}
void ClientClanManager::RequestSendChat(const Text& message, int emote, Done<ClanChatResponse> done) {
    Ask(ClanChatRequest{.textMessage = message, .emote = emote}, done);
}

void ClientClanManager::RequestCheckIn(Done<ClanCheckInResponse> done) {
    Send(ClanCheckInRequest{}, std::move(done), [](ClanCheckInResponse&, const Hear& tell) {
        tell();
        Messages::Send(MessageType::OnClanCheckedInSuccess);
    });
}

// --- Bosses

void ClientClanManager::RequestStartHuntingQoD(ClanBossType bossType, Done<ClanStartHuntingResponse> done) {
    Send(ClanStartHuntingRequest{.bossType = bossType}, std::move(done));
}
void ClientClanManager::RequestBossFightBegin(ClanBossType bossType, bool useQuickBattle,
                                              Done<ClanBossFightBeginResponse> done) {
    Send(ClanBossFightBeginRequest{.bossType = bossType, .useQuickBattle = useQuickBattle}, std::move(done));
}
void ClientClanManager::RequestGetBattleLog(int logType, Done<ClanGetBattleLogResponse> done) {
    Send(ClanGetBattleLogRequest{.logType = logType}, std::move(done));
}

}  // namespace talvenor
