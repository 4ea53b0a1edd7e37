#include "Referral.h"

#include "Answers.h"
#include "HousePlayers.h"
#include "PlayerStore.h"
#include "config/ConfigReferralReward.h"
#include "config/GameConfigManager.h"
#include "data/SyncEntityName.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/FriendMessages.h"
#include "shop/GiftPack.h"
#include "social/friends/FriendRecords.h"

namespace talvenor::backend {

static FriendReferral ReferralOf(const StoredPlayer& player) {
    return player.Section<FriendReferral>(SyncEntityName::FRIEND_REFERRAL);
}

void CountInvited(StoredPlayer& player, const StoredPlayer& friendOfHouse) {
    if (std::exchange(player.session["invited " + friendOfHouse.id], 1)) return;  // friends once before
    FriendReferral referral = ReferralOf(player);
    ++referral.numInvited;
    player.SetSection(SyncEntityName::FRIEND_REFERRAL, referral);
}

static ClaimRewardResponse Claim(StoredPlayer& player, const ClaimRewardRequest& request) {
    using Error = NetAPIErrorCode;
    const auto* milestone = GameConfigManager::configReferralReward->GetConfigById(request.rewardIndex);
    if (!request.IsValid() || !milestone) throw Refusal{Error::REFERRAL_NULL_REWARD_CONFIG};
    FriendReferral referral = ReferralOf(player);
    if (referral.numInvited < milestone->numInviteRequire) throw Refusal{Error::REFERRAL_INVALID_REWARD};
    if (std::exchange(referral.dictClaimReward[milestone->id], true))
        throw Refusal{Error::REFERRAL_ALREADY_CLAIMED};
    player.SetSection(SyncEntityName::FRIEND_REFERRAL, referral);
    ClaimRewardResponse answer;
    answer.reward = std::make_shared<GiftPack>(milestone->GenerateGiftPack());
    player.Grant(*answer.reward);
    return answer;
}

static const Answers answers(Claim);

}  // namespace talvenor::backend
