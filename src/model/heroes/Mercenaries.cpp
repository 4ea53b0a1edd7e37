#include "model/heroes/Mercenaries.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "model/battle/GameMode.h"
#include "model/config/ConfigArtifact.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PFHero.h"
#include "model/items/HeroGearInfo.h"
#include "model/modes/TowerRace.h"

namespace talvenor {

DESCRIBE(RentMercenaryGear,
         Member<&Self::ItemId>(0),
         Member<&Self::ItemInstanceId>(1),
         Member<&Self::ep>(2),
         Member<&Self::star>(3),
         Member<&Self::race>(4),
         Member<&Self::stone>(5));
DESCRIBE(RentMercenaryArtifact,
         Member<&Self::ItemId>(0),
         Member<&Self::ItemInstanceId>(1),
         Member<&Self::star>(2),
         Member<&Self::unlock>(3));
DESCRIBE(RentMercenarySlot,
         Member<&Self::heroItemId>(0),
         Member<&Self::tier>(1),
         Member<&Self::division>(2),
         Member<&Self::ownerId>(3),
         Member<&Self::ownerName>(4),
         Member<&Self::weapon>(5),
         Member<&Self::head>(6),
         Member<&Self::armor>(7),
         Member<&Self::leg>(8),
         Member<&Self::ownerAvatar>(9),
         Member<&Self::ownerFrame>(10),
         Member<&Self::ownerServer>(11),
         Member<&Self::ownerLevel>(12),
         Member<&Self::artifact>(13),
         Member<&Self::sig>(14),
         Member<&Self::levelTree>(15),
         Member<&Self::skinId>(16));
DESCRIBE(RentMercenaries,
         Member<&Self::Slots>(0),
         Member<&Self::lastSeemNumOfMercenary>(1),
         Member<&Self::useCount>(2));
DESCRIBE(MercenaryApplication,
         Member<&Self::heroItemId>(0),
         Member<&Self::owner>(1),
         Member<&Self::ownerName>(2));
DESCRIBE(MercenaryApplications, Member<&Self::Slots>(0));
DESCRIBE(HeroesOnLoanSlot,
         Member<&Self::heroItemId>(0),
         Member<&Self::renterId>(1),
         Member<&Self::renterName>(2),
         Member<&Self::renterServer>(3));
DESCRIBE(HeroesOnLoan, Member<&Self::Slots>(0));
DESCRIBE(LoanApplicant,
         Member<&Self::heroItemId>(0),
         Member<&Self::applicantId>(1),
         Member<&Self::renterName>(2),
         Member<&Self::renterServer>(3),
         Member<&Self::avatar>(4),
         Member<&Self::frame>(5),
         Member<&Self::level>(6));
DESCRIBE(LoanApplicants, Member<&Self::Slots>(0), Member<&Self::BonusFriendPoint>(1));

// --- A rented hero

ItemRef RentMercenarySlot::GetHeroItemInstance(int level) const {
    auto hero = std::make_shared<ItemInstance>(
        ItemInstance{.ItemInstanceId = GetInstanceId(), .ItemId = heroItemId, .ItemClass = "Hero"});
    PFHero::SetLevel(*hero, level);
    PFHero::SetTier(*hero, tier);
    PFHero::SetDivision(*hero, division);
    PFHero::SetSignature(*hero, sig);
    return hero;
}

ItemRef RentMercenarySlot::ConvertGearToItemInstance(const RentMercenaryGear* gear) {
    if (!gear) return nullptr;
    auto item = std::make_shared<ItemInstance>(
        ItemInstance{.ItemInstanceId = gear->ItemInstanceId, .ItemId = gear->ItemId, .ItemClass = "Gear"});
    PFGear::SetEnhancementPoint(*item, gear->ep);
    PFGear::SetStar(*item, gear->star);
    PFGear::SetRaceBonus(*item, static_cast<ERace>(gear->race));
    PFGear::SetEnhanceStone(*item, gear->stone);
    return item;
}

ItemRef RentMercenarySlot::GetArtifactItemInstance() const {
    if (!artifact) return nullptr;
    auto item = std::make_shared<ItemInstance>(ItemInstance{
        .ItemInstanceId = artifact->ItemInstanceId, .ItemId = artifact->ItemId, .ItemClass = "Artifact"});
    PFArtifact::SetStar(*item, artifact->star);
    PFArtifact::UnlockItem(*item);
    return item;
}

bool AllowsBorrowedHeroes(GameMode mode) {
    return mode == GameMode::CAMPAIGN || mode == GameMode::TOWER || mode == GameMode::DUNGEON ||
           mode == GameMode::MATRIX;
}

// --- All rented heroes

int RentMercenaries::FindUseCountKeyName(GameMode gameMode, TowerRace towerRace) {
    switch (gameMode) {
        case GameMode::TOWER: {
            const bool isKnown = towerRace >= TowerRace::Normal && towerRace <= TowerRace::Undead;
            return isKnown ? TOWER + static_cast<int>(towerRace) : CAMPAIGN;
        }
        case GameMode::DUNGEON:
            return DUNGEON_TRIAL;
        case GameMode::MATRIX:
            return MATRIX;
        default:
            return CAMPAIGN;
    }
}

int RentMercenaries::GetUseCount(GameMode gameMode, TowerRace towerRace) const {
    const int place = FindUseCountKeyName(gameMode, towerRace);
    return place < useCount.Count() ? useCount[place] : 0;
}

void RentMercenaries::IncreaseUseCount(GameMode gameMode, TowerRace towerRace, int increaseValue) {
    const int place = FindUseCountKeyName(gameMode, towerRace);
    if (place < useCount.Count()) useCount[place] += increaseValue;
}

std::shared_ptr<RentMercenarySlot> RentMercenaries::FindMercenarySlotByInstanceId(
    std::string_view instanceId) const {
    return FindBy(Slots, &RentMercenarySlot::GetInstanceId, instanceId);
}

ItemRef RentMercenaries::FindMercenaryByInstanceId(std::string_view instanceId, int highestLevel) const {
    const auto slot = FindMercenarySlotByInstanceId(instanceId);
    return slot ? slot->GetHeroItemInstance(highestLevel) : nullptr;
}

bool MercenaryApplications::Contains(std::string_view heroItemId, std::string_view owner) const {
    return std::ranges::any_of(Slots, [&](const auto& one) {
        return one && one->heroItemId == heroItemId && (owner.empty() || one->owner == owner);
    });
}

List<std::shared_ptr<HeroGearInfo>> RentMercenarySlot::Gears() const {
    List<std::shared_ptr<HeroGearInfo>> worn = kEmpty;
    const auto* hero = GameConfigManager::configHero->GetConfigRecordByCatalogId(heroItemId);
    for (const auto& gear : {weapon, armor, head, leg}) {
        const auto* record = gear ? GameConfigManager::configGear->GetGearByCatalogId(gear->ItemId) : nullptr;
        if (!record) continue;
        worn.push_back(std::make_shared<HeroGearInfo>(
            HeroGearInfo{.id = record->id,
                         .lv = gear->star,
                         .rarity = record->rarity,
                         .isRaceBonus = hero && static_cast<ERace>(gear->race) == hero->Race_(),
                         .tier = gear->stone}));
    }
    if (artifact)
        if (const auto* record = GameConfigManager::ConfigArtifact->GetArtifactByCatalogId(artifact->ItemId))
            worn.push_back(
                std::make_shared<HeroGearInfo>(HeroGearInfo{.id = record->id, .lv = artifact->star}));
    return worn;
}

}  // namespace talvenor
