#include "model/config/ConfigLoginPackOffer.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigLoginPackOfferRecord, remoteId, productId, price, alias, displayName, description, bonus);
TABLE(ConfigLoginPackOffer);

}  // namespace talvenor
