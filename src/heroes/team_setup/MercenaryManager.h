#pragma once

#include <memory>
#include <string_view>

#include "engine/values/List.h"

namespace talvenor {

class ClientDataPlayer;
struct HeroGearInfo;
struct RentMercenarySlot;

/// Heroes that friends lend. They fight at the level of the player's own.
class MercenaryManager {
public:
    static int GetHighestHeroLevel(const ClientDataPlayer& player);
    static bool IsMercenary(std::string_view instanceId) { return instanceId.starts_with("Mercenary-"); }
    static List<std::shared_ptr<HeroGearInfo>> GetHeroGearsEquipped(const RentMercenarySlot& slot);
};

}  // namespace talvenor
