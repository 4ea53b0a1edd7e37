#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

enum class GameMode : int;
enum class TowerRace : int;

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
};

/// The heroes that the player has borrowed.
struct RentMercenaries {
    /// Places in useCount.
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
    int lastSeemNumOfMercenary = 0;  // when the player last looked
    List<int> useCount = List<int>(LENGTH);

    /// How often mercenaries have fought there this week. Most modes share the campaign's count.
    int GetUseCount(GameMode gameMode, TowerRace towerRace) const;

    /// By what stands for the hero in formations: "Mercenary-owner-hero". Null when there is none.
    std::shared_ptr<RentMercenarySlot> FindMercenarySlotByInstanceId(std::string_view instanceId) const;
};

/// The player asks to borrow a hero.
struct MercenaryApplication {
    Text heroItemId, owner, ownerName;
};

struct MercenaryApplications {
    List<std::shared_ptr<MercenaryApplication>> Slots = kEmpty;
};

/// A hero that the player lends.
struct HeroesOnLoanSlot {
    Text heroItemId, renterId, renterName;
    int renterServer = 0;
};

struct HeroesOnLoan {
    List<std::shared_ptr<HeroesOnLoanSlot>> Slots = kEmpty;
};

/// A friend asks to borrow one of the player's heroes.
struct LoanApplicant {
    Text heroItemId, applicantId, renterName;
    int renterServer = 0, avatar = 0, frame = 0, level = 0;
};

struct LoanApplicants {
    List<std::shared_ptr<LoanApplicant>> Slots = kEmpty;
    int BonusFriendPoint = 0;  // earned this week
};

}  // namespace talvenor
