#pragma once

namespace talvenor {

constexpr int kBountyRefreshPrice = 50;  // gems, for other quests on the normal board

}  // namespace talvenor
