#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

enum class GameMode : int;
enum class TowerRace : int;
struct HeroGearInfo;

struct RentMercenaryGear {
    Text ItemId, ItemInstanceId;
    int ep = 0;  // enhancement points
    int star = 0;
    int race = 0;   // an ERace
    int stone = 0;  // tier of its enhancement stone
};

struct RentMercenaryArtifact {
    Text ItemId, ItemInstanceId;
    int star = 0, unlock = 0;
};

/// A hero that a friend lends, as it was when lent.
struct RentMercenarySlot {
    Text heroItemId;  // catalogue id, "hero_Ares"
    int tier = 0, division = 0;
    Text ownerId, ownerName;
    std::shared_ptr<RentMercenaryGear> weapon, head, armor, leg;
    int ownerAvatar = 0, ownerFrame = 0, ownerServer = 0, ownerLevel = 0;
    std::shared_ptr<RentMercenaryArtifact> artifact;
    int sig = -1;  // signature level; -1: none
    int levelTree = 0, skinId = 0;
    Text renterId;

    /// Returns the hero's id in formations and battles: "Mercenary-owner-hero".
    Text GetInstanceId() const { return "Mercenary-" + ownerId + "-" + heroItemId; }
    static bool IsMercenary(std::string_view instanceId) { return instanceId.starts_with("Mercenary-"); }
    /// Returns what the hero wears, as it enters a battle.
    List<std::shared_ptr<HeroGearInfo>> Gears() const;
    /// These return the hero and what it wears as items, or null for a slot in which it wears nothing. The
    /// hero's item has no skin.
    ItemRef GetHeroItemInstance(int level) const;
    ItemRef GetWeaponItemInstance() const { return ConvertGearToItemInstance(weapon.get()); }
    ItemRef GetHeadItemInstance() const { return ConvertGearToItemInstance(head.get()); }
    ItemRef GetArmorItemInstance() const { return ConvertGearToItemInstance(armor.get()); }
    ItemRef GetLegItemInstance() const { return ConvertGearToItemInstance(leg.get()); }
    ItemRef GetArtifactItemInstance() const;

private:
    static ItemRef ConvertGearToItemInstance(const RentMercenaryGear* gear);
};

/// Returns whether rented and trial heroes can fight in a mode.
bool AllowsBorrowedHeroes(GameMode mode);

/// The heroes that the player has borrowed.
struct RentMercenaries {
    static constexpr int kMax = 3;

    /// Indices into useCount.
    enum {
        CAMPAIGN,
        TOWER,
        BEAST_TOWER,
        ELF_TOWER,
        GOBLIN_TOWER,
        HUMAN_TOWER,
        UNDEAD_TOWER,
        GOD_TOWER,
        DUNGEON_TRIAL,
        MATRIX,
        LENGTH
    };

    List<std::shared_ptr<RentMercenarySlot>> Slots = kEmpty;
    int lastSeemNumOfMercenary = 0;  // how many the player knows of
    List<int> useCount = List<int>(LENGTH);

    /// Returns how many of this week's uses of mercenaries are spent there. In the campaign and the towers,
    /// only victories count.
    int GetUseCount(GameMode gameMode, TowerRace towerRace) const;

    void IncreaseUseCount(GameMode gameMode, TowerRace towerRace, int increaseValue = 1);

    /// These find a borrowed hero by its RentMercenarySlot::GetInstanceId, and return null if there is none.
    std::shared_ptr<RentMercenarySlot> FindMercenarySlotByInstanceId(std::string_view instanceId) const;
    ItemRef FindMercenaryByInstanceId(std::string_view instanceId, int highestLevel) const;

    /// Begins a new week, in which all borrowed heroes are back with their owners.
    void MakeNewSession() { *this = {}; }

private:
    static int FindUseCountKeyName(GameMode gameMode, TowerRace towerRace);
};

/// The player's request to borrow a hero.
struct MercenaryApplication {
    Text heroItemId, owner, ownerName;
};

struct MercenaryApplications {
    static constexpr int kMax = 5;

    List<std::shared_ptr<MercenaryApplication>> Slots = kEmpty;

    /// Returns whether the player has asked `owner` for this hero. An empty `owner` stands for any friend.
    bool Contains(std::string_view heroItemId, std::string_view owner = {}) const;
    void MakeNewSession() { Slots.clear(); }
};

/// A hero that the player lends.
struct HeroesOnLoanSlot {
    Text heroItemId, renterId, renterName;
    int renterServer = 0;
};

struct HeroesOnLoan {
    List<std::shared_ptr<HeroesOnLoanSlot>> Slots = kEmpty;

    void MakeNewSession() { Slots.clear(); }
};

/// A friend's request to borrow one of the player's heroes.
struct LoanApplicant {
    Text heroItemId, applicantId, renterName;
    int renterServer = 0, avatar = 0, frame = 0, level = 0;
};

struct LoanApplicants {
    List<std::shared_ptr<LoanApplicant>> Slots = kEmpty;
    int BonusFriendPoint = 0;  // earned this week

    void MakeNewSession() { Slots.clear(); }
};

}  // namespace talvenor
