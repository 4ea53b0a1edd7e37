#include "net/messages/ItemMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(UseItemConsumableRequest, Member<&UseItemConsumableRequest::itemType>(0),
         Member<&UseItemConsumableRequest::quantity>(1), Member<&UseItemConsumableRequest::idxRace>(2));
DESCRIBE(UseItemConsumableResponse, Member<&UseItemConsumableResponse::giftPack>(0));
DESCRIBE(UseItemChoiceChestRequest, Member<&UseItemChoiceChestRequest::itemId>(0),
         Member<&UseItemChoiceChestRequest::itemChoiceId>(1),
         Member<&UseItemChoiceChestRequest::itemChoices>(2));
DESCRIBE(UseItemChoiceChestResponse, Member<&UseItemChoiceChestResponse::giftPack>(0));
DESCRIBE(ExchangeItemRequest, Member<&ExchangeItemRequest::itemType>(0),
         Member<&ExchangeItemRequest::confId>(1), Member<&ExchangeItemRequest::quantity>(2));
DESCRIBE(ExchangeItemResponse, Member<&ExchangeItemResponse::giftPack>(0));

}  // namespace talvenor
