#include "data/SyncPlayerDataReceipt.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(SyncPlayerDataReceipt, Member<&SyncPlayerDataReceipt::Currency>(0),
         Member<&SyncPlayerDataReceipt::Statistic>(1), Member<&SyncPlayerDataReceipt::JsonEntities>(2),
         Member<&SyncPlayerDataReceipt::JsonUpdateItems>(3), Member<&SyncPlayerDataReceipt::RevokeItems>(4),
         Member<&SyncPlayerDataReceipt::ServerRewards>(5), Member<&SyncPlayerDataReceipt::customData>(6),
         Member<&SyncPlayerDataReceipt::playerId>(7));
DESCRIBE(TempInventoryItem, Member<&TempInventoryItem::ItemId>(0),
         Member<&TempInventoryItem::ItemInstanceId>(1), Member<&TempInventoryItem::RemainingUses>(2),
         Member<&TempInventoryItem::CustomData>(3));

}  // namespace talvenor
