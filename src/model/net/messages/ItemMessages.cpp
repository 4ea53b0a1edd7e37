#include "model/net/messages/ItemMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(UseItemConsumableRequest,
         Member<&Self::itemType>(0),
         Member<&Self::quantity>(1),
         Member<&Self::idxRace>(2));
DESCRIBE(UseItemConsumableResponse, Member<&Self::giftPack>(0));
DESCRIBE(UseItemChoiceChestRequest,
         Member<&Self::itemId>(0),
         Member<&Self::itemChoiceId>(1),
         Member<&Self::itemChoices>(2));
DESCRIBE(UseItemChoiceChestResponse, Member<&Self::giftPack>(0));
DESCRIBE(ExchangeItemRequest,
         Member<&Self::itemType>(0),
         Member<&Self::confId>(1),
         Member<&Self::quantity>(2));
DESCRIBE(ExchangeItemResponse, Member<&Self::giftPack>(0));

}  // namespace talvenor
