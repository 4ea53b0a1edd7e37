#include "BattlePasses.h"

#include "Answers.h"
#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "SendMail.h"
#include "engine/math/Numbers.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/BattlePass.h"
#include "model/shop/PassKind.h"

// A season of the battle passes is a month. Points raise the free level, gems buy more; paid rewards are for
// those who have bought the pass.

namespace talvenor::backend {
namespace {

/// Raises the free level as far as the points allow. Bought levels count towards the highest one.
void Raise(BattlePass& pass, const PassKind& kind) {
    const int highest = kind.maxLevel() - pass.paidLevel;
    while (pass.freeLevel < highest) {
        const auto* next = kind.levels().Find(pass.freeLevel + 1);
        if (!next || (*next)->cumQP > pass.cumQP) return;
        ++pass.freeLevel;
    }
}

/// Claims the rewards of these levels. If one of them can't be claimed, the whole request is refused.
void ClaimLevels(BattlePass& pass, const PassKind& kind, const List<int>& free, const List<int>& paid,
                 GiftPack& reward) {
    const auto take = [&](int level, bool canClaim, List<int>& claimed, auto gift) {
        const auto* row = kind.levels().Find(level);
        if (!canClaim || !row) throw Refusal{Error::NOT_CLAIMABLE_REWARD};
        reward.AddGiftPack(((*row)->*gift)());
        claimed.push_back(level);
    };
    for (int level : free)
        take(level, pass.CanClaimFree(level), pass.freeClaimed, &ConfigBattlePassRecord::GetFreeGiftPack);
    for (int level : paid)
        take(level, pass.CanClaimPaid(level), pass.paidClaimed, &ConfigBattlePassRecord::GetPaidGiftPack);
}

BattlePass FindRunningPass(const StoredPlayer& player, const PassKind& kind) {
    auto pass = player.Section<BattlePass>(kind.entity);
    return pass.IsRunning() ? pass : throw Refusal{Error::NOT_CLAIMABLE_REWARD};
}
const PassKind& KindOf(std::string_view alias) {
    const PassKind* kind = PassKind::Find(alias);
    return kind ? *kind : throw Refusal{Error::CONFIG_NOT_EXIST};
}

/// The month in which a player has paid for a pass.
const SavedKey kPaidMonths[]{SavedKey("HEROIC pass paid in"), SavedKey("CRUSADE pass paid in"),
                             SavedKey("GLORIUS pass paid in")};
const SavedKey& PaidMonthOf(const PassKind& kind) { return kPaidMonths[static_cast<int>(kind.type)]; }

// --- Commands

/// Unlocks the paid rewards of a pass, and grants those of all levels that the player has reached. A second
/// purchase in the same month is refused, and its receipt waits for the next season.
ActiveBattlePassResponse Activate(StoredPlayer& player, const ActiveBattlePassRequest& request) {
    const auto* product = GameConfigManager::ConfigBattlePassIAP->GetConfigByProduct(request.productId);
    if (!product) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    const PassKind& kind = KindOf(product->alias);
    auto pass = FindRunningPass(player, kind);
    if (pass.isPaid) throw Refusal{Error::ITEM_BOUGHT};
    RedeemReceipt(player, request.productId);
    pass.isPaid = true;
    player.session[PaidMonthOf(kind)] = MonthOf(UtcTime::Now());
    GiftPack reward;
    ClaimLevels(pass, kind, {}, kind.Waiting(pass, &BattlePass::CanClaimPaid), reward);
    reward.IncVipExp(product->VipPointReward);
    player.SetSection(kind.entity, pass);
    return {.reward = Give(player, std::move(reward))};
}

BuyBattlePassLevelResponse BuyLevels(StoredPlayer& player, const BuyBattlePassLevelRequest& request) {
    const PassKind& kind = KindOf(request.alias);
    auto pass = FindRunningPass(player, kind);
    const int levels = request.uptoLevel - pass.TotalLevel();
    if (levels < 1 || request.uptoLevel > kind.maxLevel()) throw Refusal{Error::REACH_MAX_LEVEL};
    // The player saw a price for another level.
    if (request.spendGem != levels * kind.Product().GemPerLevel) throw Refusal{Error::PRICE_NOT_MATCH};
    Pay(player, "GE", request.spendGem);
    pass.paidLevel += levels;
    player.SetSection(kind.entity, pass);
    return {};
}

ClaimBattlePassRewardResponse Claim(StoredPlayer& player, const ClaimBattlePassRewardRequest& request) {
    const PassKind& kind = KindOf(request.alias);
    auto pass = FindRunningPass(player, kind);
    GiftPack reward;
    ClaimLevels(pass, kind, request.freeList, request.paidList, reward);
    player.SetSection(kind.entity, pass);
    return {.reward = Give(player, std::move(reward))};
}

const Answers answers(Activate, BuyLevels, Claim);

// --- Points and seasons

/// Turns points that the player has been granted into progress of the pass.
const ChangeHandler points([](const StoredPlayer&, StoredPlayer& player) {
    for (const PassKind& kind : PassKind::All()) {
        const std::string code = kind.PointCode();
        const auto statistic = StatisticName::Of(code);
        const int gained = player.Statistic(statistic);
        if (gained == 0) continue;
        player.statistics.Remove(statistic);
        player.Edit<BattlePass>(kind.entity, [&](auto& pass) {
            if (!pass.IsRunning()) return;
            pass.cumQP = SaturatedSum(pass.cumQP, gained);
            Raise(pass, kind);
        });
    }
});

/// Begins a season of each pass. Mails the rewards that the player hasn't claimed in the last one.
void BeginSeason(StoredPlayer& player) {
    if (ComputerPlayers::Is(player)) return;
    for (const PassKind& kind : PassKind::All()) {
        auto pass = player.Section<BattlePass>(kind.entity);
        const bool isFirst = pass.version == 0;
        const int month = MonthOf(UtcTime::Now());
        if (TryBeginPeriod(month, pass.version)) {
            GiftPack left{.Name = "UI_" + kind.Alias() + "_PASS"};
            if (!isFirst)
                ClaimLevels(pass, kind, kind.Waiting(pass, &BattlePass::CanClaimFree),
                            kind.Waiting(pass, &BattlePass::CanClaimPaid), left);
            if (pass.isPaid) left.Expiration = UtcTime::Now().AddDays(kDaysOfPaidMail);
            MailUnclaimed(player, std::move(left));
            pass.Reset();
        }
        // The pass is paid for until the end of that month, even if a wrong clock has changed the month in
        // between.
        if (const int paid = player.session.Get(PaidMonthOf(kind))) pass.isPaid = paid >= month;
        pass.endAt = UtcTime::NextMonth().AddSeconds(-1);
        pass.startAt = UtcTime::NextMonth().AddMonths(-1);
        player.SetSection(kind.entity, pass);
    }
}

const PeriodicUpdate medals("medals of the arena", DayOf, [](StoredPlayer& player) {
    if (ComputerPlayers::Is(player)) return;
    GloriusPassLimit today;
    today.Reset();
    player.SetSection(today);
});

}  // namespace

const PeriodicUpdate passSeasons("battle passes", MonthOf, BeginSeason);

void AddPassPoints(GiftPack& reward, const StoredPlayer& player, BattlePassType pass, int points) {
    const PassKind& kind = PassKind::Of(pass);
    if (points > 0 && player.Section<BattlePass>(kind.entity).IsRunning())
        reward.IncPrimitiveInt(kind.PointCode(), points);
}

void AddCrusadePoints(GiftPack& reward, const StoredPlayer& player) {
    AddPassPoints(reward, player, BattlePassType::CRUSADE,
                  ConfigSingleValue::GetIntValue(ConfigSingleValueName::CRUSADE_POINTS_OF_VICTORY));
}

void AddArenaMedals(GiftPack& reward, StoredPlayer& player) {
    auto today = player.Section<GloriusPassLimit>();
    if (today.Left() < 1) return;
    AddPassPoints(reward, player, BattlePassType::GLORIUS,
                  ConfigSingleValue::GetIntValue(ConfigSingleValueName::GLORIUS_POINTS_OF_MATCH));
    ++today.matchesCount;
    player.SetSection(today);
}

}  // namespace talvenor::backend
