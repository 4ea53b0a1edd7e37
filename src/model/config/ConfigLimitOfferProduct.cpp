#include "model/config/ConfigLimitOfferProduct.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigLimitOfferProductRecord, id, productId, price, alias, displayName, description,
        buttonTitleLocalize, dayExpired);
TABLE(ConfigLimitOfferProduct);

}  // namespace talvenor
