#include "model/data/ClientDataPlayer.h"

#include <algorithm>
#include <functional>

#include "engine/core/Log.h"
#include "engine/describe/Json.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHeroLevelCap.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/data/PFPlayerDataKey.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/heroes/HeroHelper.h"
#include "model/net/accounts/PlayFabRecords.h"

namespace talvenor {
namespace {

/// Reads a value from JSON. Keeps the old value if the text can't be read. No part of the text goes to the
/// log.
template <class T, class Take>
void Read(std::string_view what, std::string_view json, Take take) {
    if (json.empty()) return;
    if (auto read = FromJson<T>(json))
        take(std::move(*read));
    else
        LogError("Player data {}: {}", what, read.Error());
}

}  // namespace

void ClientDataPlayer::UpdateDataFromPayload(const PlayerCombinedInfo& payload) {
    if (FirstLoadPlayFabDataAt == 0) FirstLoadPlayFabDataAt = UtcTime::CurrentSeconds();
    Profile.ImportFromPlayFab(payload.PlayerProfile.get(), payload.AccountInfo.get());
    Currency.ImportFromPlayFab(payload.UserVirtualCurrency);
    Statistic.ImportFromPlayFab(payload.PlayerStatistics);
    Inventory.ImportFromPlayFab(payload.UserInventory);
    OnCurrencyAndStatistics()(*this, payload.UserVirtualCurrency, kEmpty);
    UpdateDataFromPayload(payload.UserData);
    UpdateDataFromPayload(payload.UserReadOnlyData);  // read last, so these win
    const DateTime created = payload.AccountInfo ? payload.AccountInfo->Created : DateTime();
    if (created > DateTime()) PlayedDays = static_cast<int>((UtcTime::Now() - created).WholeDays());
    UpdateAverageTierDivision();
}

void ClientDataPlayer::UpdateDataFromPayload(const Map<Text, Text>& documents) {
    if (documents.IsNull()) return;
    if (FirstLoadPlayFabDataAt == 0) FirstLoadPlayFabDataAt = UtcTime::CurrentSeconds();
    Read<talvenor::ClusterAccount>(PFPlayerDataKey::ACCOUNT, documents.Get(PFPlayerDataKey::ACCOUNT),
                                   [&](auto&& account) { ClusterAccount = std::move(account); });
    for (const auto& [key, json] : documents) Data.ReadDocument(key, json);
    OnPayload()(*this, documents);
}

void ClientDataPlayer::UpdateAverageTierDivision() {
    constexpr size_t kBest = 7;
    std::vector<std::pair<int, int>> ranks;  // tier and division
    for (const ItemRef& hero : Inventory.FindFromItemClass("Hero"))
        if (HeroHelper::RowOf(*hero))
            ranks.emplace_back(HeroHelper::TierOf(*hero), PFHero::GetDivision(*hero));
    if (ranks.empty()) return;
    std::ranges::sort(ranks, std::greater());
    ranks.resize(std::min(ranks.size(), kBest));

    const auto& caps = *GameConfigManager::ConfigHeroLevelCap;
    int sum = 0;
    for (const auto& [tier, division] : ranks) {
        const auto* cap = caps.GetConfigByHeroTierAndDivision(tier, division);
        sum += cap ? cap->id : 1;
    }
    if (const auto* cap = caps.GetConfigByRecordId(std::clamp(sum / static_cast<int>(ranks.size()), 1, 18))) {
        TierAverage = static_cast<int>(cap->Tier());
        DivisionAverage = cap->division;
    }
}

void ClientDataPlayer::Sync(const SyncPlayerDataReceipt& receipt) {
    if (FirstLoadPlayFabDataAt == 0) FirstLoadPlayFabDataAt = UtcTime::CurrentSeconds();
    Currency.Sync(receipt);
    Statistic.Sync(receipt);
    Inventory.Sync(receipt);
    OnCurrencyAndStatistics()(*this, receipt.Currency, receipt.Statistic);
    if (TierAverage == 0 && DivisionAverage == 0) UpdateAverageTierDivision();  // a new account had no heroes
    Data.Sync(receipt);
    Read<PFProfile>("profile", receipt.JsonEntities.Get(SyncEntityName::PROFILE),
                    [&](auto&& profile) { Profile.Sync(profile); });
}

void ClientDataPlayer::UpdateFrom(const ClientDataPlayer& now) {
    PlayedDays = now.PlayedDays;
    TierAverage = now.TierAverage;
    DivisionAverage = now.DivisionAverage;
    ClusterAccount = now.ClusterAccount;
    Profile.Sync(now.Profile);
    Currency.UpdateFrom(now.Currency);
    Statistic.UpdateFrom(now.Statistic);
    Inventory.UpdateFrom(now.Inventory);
    OnCurrencyAndStatistics()(*this, kEmpty, kEmpty);
    Data.UpdateFrom(now.Data);
}

Event<void(ClientDataPlayer&, const Map<Text, Text>&)>& ClientDataPlayer::OnPayload() {
    static auto& event = *new Event<void(ClientDataPlayer&, const Map<Text, Text>&)>;
    return event;
}

Event<void(const ClientDataPlayer&, const Map<Text, int>&, const Map<Text, int>&)>&
ClientDataPlayer::OnCurrencyAndStatistics() {
    static auto& event =
        *new Event<void(const ClientDataPlayer&, const Map<Text, int>&, const Map<Text, int>&)>;
    return event;
}

}  // namespace talvenor
