#include "data/ClientDataPlayer.h"

#include "app/PlayFabClient.h"
#include "data/SyncPlayerDataReceipt.h"
#include "engine/core/Log.h"
#include "engine/describe/Json.h"

namespace talvenor {

void ClientDataPlayer::UpdateDataFromPayload(const PlayerCombinedInfo& payload) {
    Profile.SetDisplayName(payload.DisplayName);
    Currency = payload.UserVirtualCurrency;
    Statistic = payload.PlayerStatistics;
    Inventory = {};
    for (const ItemRef& item : payload.UserInventory) Inventory.Set(item);
    OnPayload()(*this, payload);
}

void ClientDataPlayer::Sync(const SyncPlayerDataReceipt& receipt) {
    for (const auto& [name, balance] : receipt.Currency) Currency[name] = balance;
    for (const auto& [name, value] : receipt.Statistic) Statistic[name] = value;
    Inventory.Sync(receipt);
    if (const Text* json = receipt.JsonEntities.Find(SyncEntity::kEquippedGear)) {
        if (auto equipment = FromJson<KeyEquippedGear>(*json))
            Data.KeyEquippedGear = std::move(*equipment);
        else
            LogError("What the heroes wear: {}", equipment.Error());
    }
    OnSync()(*this, receipt);
}

Event<void(ClientDataPlayer&, const PlayerCombinedInfo&)>& ClientDataPlayer::OnPayload() {
    static auto& event = *new Event<void(ClientDataPlayer&, const PlayerCombinedInfo&)>;
    return event;
}

Event<void(ClientDataPlayer&, const SyncPlayerDataReceipt&)>& ClientDataPlayer::OnSync() {
    static auto& event = *new Event<void(ClientDataPlayer&, const SyncPlayerDataReceipt&)>;
    return event;
}

}  // namespace talvenor
