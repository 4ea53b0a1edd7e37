#include "Answers.h"
#include "Clans.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"

namespace talvenor::backend {
namespace {

ClaimClanGiftResponse ClaimGift(StoredPlayer& player, const ClaimClanGiftRequest& request,
                                GameServer& server) {
    StoredClan* clan = server.AllClans().Of(player);
    if (!clan) throw Refusal{Error::CLAN_NOT_JOINED};
    ClanGift* gift = nullptr;
    for (const auto& one : clan->Info().giftCandidates)
        if (one && one->id == request.giftId) gift = one.get();
    auto activity = player.Section<ClanActivity>();
    if (!gift || (gift->playerBought && gift->playerBought->playFabId == player.id))
        throw Refusal{Error::CLAN_GIFT_NOT_EXIST};
    if (gift->timeExpired < UtcTime::Now()) throw Refusal{Error::CLAN_GIFT_PACK_EXPIRED};
    const auto* worth = GameConfigManager::ConfigClanGift->GetConfigByPack(gift->packId);
    if (!worth) throw Refusal{Error::CLAN_GIFT_CONFIG_NULL};
    if (gift->numClaimed >= worth->candidate) throw Refusal{Error::CLAN_GIFT_PACK_MAX_CANDIDATE};
    if (activity.numClaimedGift >= GameFormula::MaxClanGiftReward || activity.giftReceived.Contains(gift->id))
        throw Refusal{Error::CLAN_GIFT_MAX_CLAIMED};

    ++activity.numClaimedGift;
    activity.giftReceived.push_back(gift->id);
    player.SetSection(activity);
    GiftPack reward;
    reward.IncGem(worth->gemReward);
    const auto given = Give(player, reward);
    server.AllClans().Change(*clan, [&] { gift->maxClaimed = ++gift->numClaimed >= worth->candidate; });
    server.AllClans().Push(
        *clan,
        ClanClaimedGiftMessageServer{
            .id = gift->id, .numClaimed = gift->numClaimed, .maxClaimed = gift->maxClaimed},
        player.id);
    return {.reward = given, .maxClaimed = gift->maxClaimed, .numClaimed = gift->numClaimed};
}

const PeriodicUpdate giftsAnew("clan gifts", DayOf, [](StoredPlayer& player) {
    player.Edit<ClanActivity>([&](auto& activity) { activity.numClaimedGift = 0; });
});

const Answers answers(ClaimGift);

}  // namespace
}  // namespace talvenor::backend
