#include "heroes/team_setup/Mercenaries.h"

#include "battle/GameMode.h"
#include "engine/describe/Describe.h"
#include "modes/TowerRace.h"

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

int RentMercenaries::GetUseCount(GameMode gameMode, TowerRace towerRace) const {
    int place = CAMPAIGN;
    if (gameMode == GameMode::TOWER) place = TOWER + static_cast<int>(towerRace);
    if (gameMode == GameMode::DUNGEON) place = DUNGEON_TRIAL;
    if (gameMode == GameMode::MATRIX) place = MATRIX;
    return place < useCount.Count() ? useCount[place] : 0;
}

std::shared_ptr<RentMercenarySlot> RentMercenaries::FindMercenarySlotByInstanceId(
    std::string_view instanceId) const {
    for (const auto& slot : Slots)
        if (slot && instanceId == "Mercenary-" + slot->ownerId + "-" + slot->heroItemId) return slot;
    return nullptr;
}

}  // namespace talvenor
