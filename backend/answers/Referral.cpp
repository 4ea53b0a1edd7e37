#include "Referral.h"

#include "Answers.h"
#include "ComputerPlayers.h"
#include "Owned.h"
#include "PlayerStore.h"
#include "SendMail.h"
#include "model/config/ConfigReferralReward.h"
#include "model/config/ConfigReward.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFStatistic.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/FriendMessages.h"
#include "model/social/FriendRecords.h"

namespace talvenor::backend {

static const SavedKey kInvited("invited ");

void CountInvited(StoredPlayer& player, const StoredPlayer& other) {
    if (std::exchange(player.session[kInvited + other.id], 1)) return;
    player.Edit<FriendReferral>([](auto& referral) { ++referral.numInvited; });
}

static ClaimRewardResponse Claim(StoredPlayer& player, const ClaimRewardRequest& request) {
    const auto* milestone = GameConfigManager::configReferralReward->GetConfigById(request.rewardIndex);
    if (!milestone) throw Refusal{Error::REFERRAL_NULL_REWARD_CONFIG};
    auto referral = player.Section<FriendReferral>();
    if (referral.numInvited < milestone->numInviteRequire) throw Refusal{Error::REFERRAL_INVALID_REWARD};
    if (std::exchange(referral.dictClaimReward[milestone->id], true))
        throw Refusal{Error::REFERRAL_ALREADY_CLAIMED};
    player.SetSection(referral);
    ClaimRewardResponse answer;
    answer.reward = Give(player, milestone->GenerateGiftPack());
    return answer;
}

// --- Players who have followed another player's link

static UpdateInviterResponse NameInviter(StoredPlayer& player, const UpdateInviterRequest& request,
                                         GameServer& server) {
    auto referral = player.Section<FriendReferral>();
    StoredPlayer* inviter = server.Players().Find(request.inviterId);
    if (!inviter || inviter == &player) throw Refusal{Error::PLAYER_NOT_EXIST};
    if (!referral.invitedBy.empty()) return {};
    referral.invitedBy = inviter->id;
    referral.inviterServerId = inviter->Statistic("server");
    player.SetSection(referral);
    server.Change(*inviter, [&] { CountInvited(*inviter, player); });
    server.Push(*inviter, FriendReferUpdateMessage{});
    return {};
}

/// Rewards both players when the new one has got far enough in the campaign.
static SendRewardsToBothPartiesResponse RewardBoth(StoredPlayer& player,
                                                   const SendRewardsToBothPartiesRequest&,
                                                   GameServer& server) {
    auto referral = player.Section<FriendReferral>();
    StoredPlayer* inviter = server.Players().Find(referral.invitedBy);
    if (!inviter || !PFStatistic::IsVerifiedAt(player.Statistic("stage")))
        throw Refusal{Error::NOT_QUALIFIED_PLAYER};
    if (std::exchange(referral.sendRemind, true)) return {};
    referral.isVerified = true;
    player.SetSection(referral);
    GiftPack mail{.Name = "UI_MAIL_REFERRAL", .Description = "UI_MAIL_REFERRAL_TEXT"};
    mail.AddGiftPack(ConfigReward::Of("INVITED_FRIEND"));
    SendMail(player, mail);
    server.Change(*inviter, [&] { SendMail(*inviter, mail); });
    return {};
}

static const Answers answers(Claim, NameInviter, RewardBoth);

}  // namespace talvenor::backend
