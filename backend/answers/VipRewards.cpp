#include "Answers.h"
#include "Owned.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/LoginRewardMessages.h"

namespace talvenor::backend {

/// Grants the gift of a VIP level, once.
static ClaimVipRewardResponse ClaimVipReward(StoredPlayer& player, const ClaimVipRewardRequest& request) {
    const auto* level = GameConfigManager::ConfigVip->GetConfigRecordByLevel(request.level);
    if (!level || request.level < 1 || request.level > player.Statistic("vipLevel"))
        throw Refusal{Error::NOT_ENOUGH_VIP_LEVEL};
    int& claimed = player.statistics["vipReward"];
    const int bit = static_cast<int>(1u << request.level % 32);
    if (claimed & bit) throw Refusal{Error::ALREADY_CLAIMED_REWARD};
    claimed |= bit;
    return {.reward = Give(player, level->GetGiftPack())};
}
static const Answers answers(ClaimVipReward);

}  // namespace talvenor::backend
