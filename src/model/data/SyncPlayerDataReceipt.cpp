#include "model/data/SyncPlayerDataReceipt.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(SyncPlayerDataReceipt,
         Member<&Self::Currency>(0),
         Member<&Self::Statistic>(1),
         Member<&Self::JsonEntities>(2),
         Member<&Self::JsonUpdateItems>(3),
         Member<&Self::RevokeItems>(4),
         Member<&Self::ServerRewards>(5),
         Member<&Self::customData>(6),
         Member<&Self::playerId>(7));
DESCRIBE(TempInventoryItem,
         Member<&Self::ItemId>(0),
         Member<&Self::ItemInstanceId>(1),
         Member<&Self::RemainingUses>(2),
         Member<&Self::CustomData>(3));

}  // namespace talvenor
