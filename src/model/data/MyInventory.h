#pragma once

#include <memory>
#include <vector>

#include "engine/core/Event.h"
#include "model/data/PFInventory.h"

namespace talvenor {

class ClientDataPlayer;
struct EquippedGears;
struct HeroGearInfo;
struct KeyEquippedGear;

/// A player's items, with events for changes.
class MyInventory : public PFInventory {
public:
    using Changed = Event<void(int)>;
    // Raised with the new count of an item that stacks. Taking away a whole stack only raises OnRevokeItem.
    Changed OnChangedScrollAmount, OnChangedSpecialScrollAmount, OnChangedArenaTicketAmount,
        OnChangedTournamentTicketAmount, OnChangedElixirAmount, OnChangedGrandScrollAmount,
        OnChangedResetScrollAmount, OnChangedCastleTicketAmount;
    Event<void(const ItemInstance&)> OnRevokeItem;  // before the item is removed
    Changed OnTotalPowerChanged;                    // with the new total power

    int NumCommonScroll() const { return CountOf("HERO_SCROLL_COMMON"); }
    int NumSpecialScroll() const { return CountOf("HERO_SCROLL_SPECIAL"); }
    int NumArenaTicket() const { return CountOf("ARENA_TICKET"); }
    int NumTournamentTicket() const { return CountOf("TOURNAMENT_TICKET"); }
    int NumElixir() const { return CountOf("ELIXIR"); }
    int NumGrandScroll() const { return CountOf("GRAND_SCROLL"); }
    int NumResetScroll() const { return CountOf("RESET_SCROLL"); }

    void Set(const ItemRef& instance) override;
    using PFInventory::Revoke;
    void Revoke(const List<Text>& instanceIds) override;
    void UpdateFrom(const PFInventory& now);

    /// Returns the total power of the heroes that the player owns for good, and raises OnTotalPowerChanged if
    /// it has changed. Resonating heroes count with the level `usedLevelStrengthen`, unless it is -1.
    int UpdateTotalPowerRating(const ClientDataPlayer& player, int usedLevelStrengthen = -1);

    // These return what a hero wears, as items or as it enters a battle. The second is null if the hero wears
    // nothing.
    Items GetGearInstances(const EquippedGears& equippedGears) const;
    List<std::shared_ptr<HeroGearInfo>> GetHeroGearsEquipped(const EquippedGears* equippedGears,
                                                             const ItemInstance& hero) const;
    /// Returns the id of the hero's skin, or 0 for the hero's own look.
    static int GetHeroSkinEquipped(const KeyEquippedGear& key, const ItemInstance& hero);

    // The first two return null if the player has no hero.
    ItemRef GetHeroLowestLevel() const;
    ItemRef GetHeroHighestLevel() const;
    Items GetHeroesById(const List<int>& heroIds) const;

    Items GetAllSkinInstanceOwned() const { return FindFromItemClass("HeroSkin"); }
    Items GetAllSkinInstanceOwnedByHero(int heroId) const;
    /// Returns the skins that the player owns for a hero, including 0, the default look.
    std::vector<int> GetAllSkinIdOwnedByHero(int heroId) const;
    std::vector<int> GetAllOwnedSkinId() const;

private:
    int totalPower_ = 0;
};

}  // namespace talvenor
