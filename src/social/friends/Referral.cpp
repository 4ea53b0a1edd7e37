#include "social/friends/Referral.h"

#include <algorithm>
#include <cctype>

#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "engine/values/OrEmpty.h"
#include "model/battle/BattleResult.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/FriendRecords.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/ZKFirebaseAPI.h"
#include "social/friends/PFFriendManager.h"

namespace talvenor {
namespace {

constexpr const char* kInviterKey = "invitedby";
constexpr int kMaxStageOfNewPlayers = 110;  // beyond this stage, a player doesn't count as new
constexpr int kFriendshipStage = 105;       // the stage at which the two become friends

bool hasAsked = false;  // for the reward, in this session; or else a refusal would repeat after every battle

bool IsId(std::string_view text) {
    return !text.empty() && std::ranges::all_of(text, [](unsigned char sign) { return std::isalnum(sign); });
}

void RequestUpdateInviter(const Text& inviter, int server) {
    ServerAPINetwork::Tell(UpdateInviterRequest{.inviterId = inviter, .serverId = server},
                           [](auto&, auto&) { Preferences::SetText(kInviterKey, ""); });
}

void OnEndBattle(BattleResult result) {
    const FriendReferral referral = OrEmpty(Me().Data.KeyFriend.friendReferral);
    if (referral.invitedBy.empty() || (GameManager::instance && GameManager::instance->isReplay)) return;
    if (result == BattleResult::WIN && Me().Statistic.Stage == kFriendshipStage)
        ServerAPINetwork::Tell(
            FriendAddRequest{.friendId = referral.invitedBy},
            [](FriendAddResponse&, ClientDataPlayer&) { PFFriendManager::PullFriendInfos(true); });
    if (referral.sendRemind || !Me().IsVerified() || std::exchange(hasAsked, true)) return;
    ServerAPINetwork::Tell(SendRewardsToBothPartiesRequest{.inviterId = referral.invitedBy,
                                                           .serverId = referral.inviterServerId});
}

const bool followsReferral = [] {
    APINetworkHandler::OnFirstConnected().Add<&Referral::UpdateInviterData>();
    Messages::Of(MessageType::OnEndBattle).Add<&OnEndBattle>();
    ZKFirebaseAPI::OnLinkReceived().Add<&Referral::OnLink>();
    return true;
}();

}  // namespace

void Referral::UpdateInviterData(ClientDataPlayer& me) {
    hasAsked = false;
    const Text inviter = Preferences::GetText(kInviterKey);
    if (!IsId(inviter) || inviter == me.PlayerId ||
        !OrEmpty(me.Data.KeyFriend.friendReferral).invitedBy.empty() ||
        me.Statistic.Stage > kMaxStageOfNewPlayers)
        return;
    PFFriendManager::SearchFriend(inviter, [inviter](const FriendInfo* found, const auto&) {
        const int server = found ? found->Statistics.Get("server") : 0;
        if (server > 0) RequestUpdateInviter(inviter, server);
    });
}

void Referral::OnLink(std::string_view link) {
    const std::string mark = std::string(kInviterKey) + "=";
    const size_t at = link.rfind(mark);
    if (at == link.npos) return;
    const std::string_view inviter = link.substr(at + mark.size());
    if (IsId(inviter)) Preferences::SetText(kInviterKey, std::string(inviter));
}

}  // namespace talvenor
