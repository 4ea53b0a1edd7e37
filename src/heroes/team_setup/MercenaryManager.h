#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "data/ItemInstance.h"
#include "engine/values/List.h"

namespace talvenor {

class ClientDataPlayer;
struct HeroGearInfo;
struct RentMercenarySlot;

/// Heroes that friends lend. They fight at the level of the player's own.
///
/// In two sources: MercenaryManager.cpp (in battles), SharedHeroes.cpp (what friends offer).
class MercenaryManager {
public:
    static int GetHighestHeroLevel(const ClientDataPlayer& player);
    static bool IsMercenary(std::string_view instanceId) { return instanceId.starts_with("Mercenary-"); }
    static List<std::shared_ptr<HeroGearInfo>> GetHeroGearsEquipped(const RentMercenarySlot& slot);

    // --- What friends offer (SharedHeroes.cpp)

    using Owner = std::shared_ptr<ClientDataPlayer>;
    /// A friend's hero: a copy at the level at which it would fight. Its "renter" has it now, and
    /// "applyCount" others want it.
    struct SharedHero {
        ItemRef hero;
        Owner owner;
    };

    /// Those who lend heroes, as of the last fetch.
    static inline std::vector<Owner> Owners;
    /// Runs the callback as soon as they are known: they are asked for again after five minutes.
    static void FetchShareHeroes(std::function<void()> callback, bool showLoading = true);
    static void ForceDownloadInNextFetch();
    static void ClearAll();
    /// Of each hero the best that there is, or all of one hero.
    static std::vector<SharedHero> GetHighestHeroes();
    static std::vector<SharedHero> GetHeroesByHeroId(std::string_view heroItemId);
    /// Gives a rented hero back; it leaves all teams.
    static void RequestReturnMercenary(const RentMercenarySlot& slot, std::function<void()> done);

private:
    static void RemoveMercenaryFromBattleList(const Text& instanceId);
};

}  // namespace talvenor
