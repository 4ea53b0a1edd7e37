#pragma once

#include "engine/describe/Enum.h"

namespace talvenor {

/// Sections of the merchant, and the personal offers.
ENUM(MerchantShopType, int, NONE, GEM_DEAL, BEGINNER_PACK, ADVANCE_PACK, INVESTMENT_PACK, DAILY_OFFER,
     WEEKLY_OFFER, MONTHLY_OFFER, EVENT_OFFER, PERSONAL_OFFER)

}  // namespace talvenor
