#include <algorithm>

#include "Answers.h"
#include "GiftBoxes.h"
#include "Owned.h"
#include "engine/io/Files.h"
#include "engine/text/Strings.h"
#include "engine/time/Clock.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigRedemptionCode.h"
#include "model/net/messages/MailMessages.h"

namespace talvenor::backend {

static const ConfigRedemptionCode& Codes() {
    static auto& codes = *new ConfigRedemptionCode;
    if (!codes.isLoaded) codes.LoadFromAssetPath("RedemptionCodes");
    return codes;
}

static const SavedKey kCode("code ");

/// Grants the gift of a code. Each player may use a code once.
static ClaimRedemptionCodeResponse Claim(StoredPlayer& player, const ClaimRedemptionCodeRequest& request) {
    const auto codes = Codes().Records();
    // The game sends codes in capitals, however they are written in the table.
    const auto found = std::ranges::find_if(
        codes, [&](const auto* row) { return ToUpper(row->code) == std::string_view(request.code); });
    if (found == codes.end()) throw Refusal{Error::REDEMPTION_CODE_INVALID};
    const ConfigRedemptionCodeRecord* code = *found;
    const DateTime now = Clock::UtcNow();
    if (now < UtcTime::Read(code->activeAt)) throw Refusal{Error::REDEMPTION_CODE_NOT_ACTIVE};
    if (!code->expiredAt.empty() && now > UtcTime::Read(code->expiredAt))
        throw Refusal{Error::REDEMPTION_CODE_EXPIRED};
    int& claimed = player.session[kCode + request.code];
    if (claimed) throw Refusal{Error::REDEMPTION_CODE_CLAIMED};
    claimed = 1;
    ClaimRedemptionCodeResponse answer;
    answer.reward = Give(player, RewardOf(*code));
    return answer;
}

static const Answers answers(Claim);

}  // namespace talvenor::backend
