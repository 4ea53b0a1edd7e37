#include "model/config/ConfigHeroWishlist.h"

#include "foundation/UtcTime.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigHeroWishlistRecord, day, heroLegendary, heroEpic1, heroEpic2, heroEpic3);
TABLE(ConfigHeroWishlist);

const ConfigHeroWishlistRecord* ConfigHeroWishlist::GetConfigRecord() const {
    return GetRecordByIndex(UtcTime::Now().Day());
}

}  // namespace talvenor
