#include "social/clan/ClientClanManager.h"

#include <algorithm>

#include "app/ServerErrorHandler.h"
#include "data/ClientDataPlayer.h"
#include "data/PFDataManager.h"
#include "data/PlayerNotice.h"
#include "engine/core/Messages.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/ClanMessages.h"
#include "social/clan/ClanActivity.h"
#include "social/clan/ClanPlayer.h"
#include "social/clan/MasterClan.h"

namespace talvenor {

ClanMember* ClientClanManager::MemberMeInfo() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    return me && myClan ? myClan->FindMemberById(me->PlayerId) : nullptr;
}
ClanRoleType ClientClanManager::MyRole() {
    const ClanMember* me = MemberMeInfo();
    return me ? me->role : ClanRoleType::MEMBER;
}
bool ClientClanManager::CanManageClanSetting() { return MyRole() >= ClanRoleType::DEPUTY; }

/// Sends a question unless one of its kind is under way, and changes the clan before `done` hears of it.
template <class Question, class Done, class Change>
static void Ask(Question question, Done done, Change change) {
    using Answer = typename Question::Answer;
    static bool isRequesting = false;
    if (isRequesting) return;
    isRequesting = true;
    const auto end = [done](const Answer* answer) {
        isRequesting = false;
        if (done) done(answer);
    };
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success =
                                  [=](Answer& answer, ClientDataPlayer&) {
                                      if (ClientClanManager::myClan) change(*ClientClanManager::myClan);
                                      end(&answer);
                                  },
                              .error =
                                  [=](Answer&, int error) {
                                      ServerErrorHandler::HandleError(error);
                                      end(nullptr);
                                  },
                              .onTimeOut = [=] { end(nullptr); }});
    if (!isSent) end(nullptr);
}

void ClientClanManager::RequestKickMember(const Text& playFabId,
                                          std::function<void(const ClanKickMemberResponse*)> done) {
    Ask(ClanKickMemberRequest{.playerId = playFabId}, std::move(done), [=](MasterClan& clan) {
        std::erase_if(clan.members, [&](const auto& member) { return member->playFabId == playFabId; });
        clan.sharedInfo->CountMember = clan.members.Count();
    });
}

/// Who makes another member the master is one of many himself.
void ClientClanManager::RequestChangeRoleMember(const Text& playFabId, ClanRoleType role,
                                                std::function<void(const ClanChangeRoleResponse*)> done) {
    Ask(ClanChangeRoleRequest{.playFabId = playFabId, .newRole = role}, std::move(done),
        [=](MasterClan& clan) {
            if (ClanMember* me = role == ClanRoleType::MASTER ? MemberMeInfo() : nullptr) {
                me->role = ClanRoleType::MEMBER;
                Messages::Send(MessageType::OnClanPlayerMeChangedRole, ClanRoleType::MEMBER);
            }
            if (ClanMember* member = clan.FindMemberById(playFabId)) member->role = role;
        });
}

bool ClientClanManager::HasClanGiftNoticeAvailable() {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me || !myClan || !myClan->sharedInfo) return false;
    const auto& notices = PFDataManager::Instance().notices;
    const DateTime seen = notices ? notices->dateTimeNewGift : DateTime();
    return std::ranges::any_of(myClan->sharedInfo->giftCandidates, [&](const auto& gift) {
        return gift && gift->playerBought && gift->playerBought->playFabId != me->PlayerId &&
               gift->timeExpired > seen;
    });
}

bool ClientClanManager::HasChangedClanWarPhaseNoti() {
    const auto& notices = PFDataManager::Instance().notices;
    return myClan && myClan->sharedInfo && notices &&
           notices->tickClanWarPhaseChanged < UtcTime::CurrentSeconds();
}

}  // namespace talvenor
