#include "config/ConfigLoginPackOffer.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigLoginPackOfferRecord, remoteId, productId, price, alias, displayName, description, bonus);
TABLE(ConfigLoginPackOffer);

}  // namespace talvenor
