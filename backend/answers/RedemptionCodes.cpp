#include "Answers.h"
#include "config/ConfigRedemptionCode.h"
#include "engine/io/Files.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/MailMessages.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {

static const ConfigRedemptionCode& Codes() {
    static auto& codes = *new ConfigRedemptionCode;
    if (!codes.isLoaded) codes.LoadFromAssetPath("RedemptionCodes");
    return codes;
}

static std::shared_ptr<GiftPack> RewardOf(const ConfigRedemptionCodeRecord& code) {
    auto reward = std::make_shared<GiftPack>();
    reward->IncGem(code.gem);
    reward->IncGold(code.gold);
    reward->IncAccountExp(code.accountExp);
    reward->IncHeroExp(code.heroExp);
    reward->IncHeroEssence(code.heroEssence);
    reward->IncVipExp(code.vipPoint);
    if (code.arenaTicket > 0) reward->AddItem("ARENA_TICKET", code.arenaTicket);
    for (int i = 0; i < code.IdOfItems.Count(); ++i)
        reward->AddItem(code.IdOfItems[i], code.QuantityOfItems[i]);
    return reward;
}

/// Each player may use a code once.
static ClaimRedemptionCodeResponse Claim(StoredPlayer& player, const ClaimRedemptionCodeRequest& request) {
    const ConfigRedemptionCodeRecord* code = Codes().GetConfigByCode(request.code);
    if (!code) throw Refusal{NetAPIErrorCode::REDEMPTION_CODE_INVALID};
    const DateTime now = Clock::UtcNow();
    if (now < UtcTime::Read(code->activeAt)) throw Refusal{NetAPIErrorCode::REDEMPTION_CODE_NOT_ACTIVE};
    if (!code->expiredAt.empty() && now > UtcTime::Read(code->expiredAt))
        throw Refusal{NetAPIErrorCode::REDEMPTION_CODE_EXPIRED};
    int& claimed = player.session["code " + code->code];
    if (claimed) throw Refusal{NetAPIErrorCode::REDEMPTION_CODE_CLAIMED};
    claimed = 1;
    const auto reward = RewardOf(*code);
    player.Grant(*reward);
    ClaimRedemptionCodeResponse answer;
    answer.reward = reward;
    return answer;
}

static const Answers answers(Claim);

}  // namespace talvenor::backend
