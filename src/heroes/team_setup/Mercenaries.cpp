#include "heroes/team_setup/Mercenaries.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(RentMercenaryGear, Member<&RentMercenaryGear::ItemId>(0),
         Member<&RentMercenaryGear::ItemInstanceId>(1), Member<&RentMercenaryGear::ep>(2),
         Member<&RentMercenaryGear::star>(3), Member<&RentMercenaryGear::race>(4),
         Member<&RentMercenaryGear::stone>(5));
DESCRIBE(RentMercenaryArtifact, Member<&RentMercenaryArtifact::ItemId>(0),
         Member<&RentMercenaryArtifact::ItemInstanceId>(1), Member<&RentMercenaryArtifact::star>(2),
         Member<&RentMercenaryArtifact::unlock>(3));
DESCRIBE(RentMercenarySlot, Member<&RentMercenarySlot::heroItemId>(0), Member<&RentMercenarySlot::tier>(1),
         Member<&RentMercenarySlot::division>(2), Member<&RentMercenarySlot::ownerId>(3),
         Member<&RentMercenarySlot::ownerName>(4), Member<&RentMercenarySlot::weapon>(5),
         Member<&RentMercenarySlot::head>(6), Member<&RentMercenarySlot::armor>(7),
         Member<&RentMercenarySlot::leg>(8), Member<&RentMercenarySlot::ownerAvatar>(9),
         Member<&RentMercenarySlot::ownerFrame>(10), Member<&RentMercenarySlot::ownerServer>(11),
         Member<&RentMercenarySlot::ownerLevel>(12), Member<&RentMercenarySlot::artifact>(13),
         Member<&RentMercenarySlot::sig>(14), Member<&RentMercenarySlot::levelTree>(15),
         Member<&RentMercenarySlot::skinId>(16));
DESCRIBE(RentMercenaries, Member<&RentMercenaries::Slots>(0),
         Member<&RentMercenaries::lastSeemNumOfMercenary>(1), Member<&RentMercenaries::useCount>(2));
DESCRIBE(MercenaryApplication, Member<&MercenaryApplication::heroItemId>(0),
         Member<&MercenaryApplication::owner>(1), Member<&MercenaryApplication::ownerName>(2));
DESCRIBE(MercenaryApplications, Member<&MercenaryApplications::Slots>(0));
DESCRIBE(HeroesOnLoanSlot, Member<&HeroesOnLoanSlot::heroItemId>(0), Member<&HeroesOnLoanSlot::renterId>(1),
         Member<&HeroesOnLoanSlot::renterName>(2), Member<&HeroesOnLoanSlot::renterServer>(3));
DESCRIBE(HeroesOnLoan, Member<&HeroesOnLoan::Slots>(0));
DESCRIBE(LoanApplicant, Member<&LoanApplicant::heroItemId>(0), Member<&LoanApplicant::applicantId>(1),
         Member<&LoanApplicant::renterName>(2), Member<&LoanApplicant::renterServer>(3),
         Member<&LoanApplicant::avatar>(4), Member<&LoanApplicant::frame>(5),
         Member<&LoanApplicant::level>(6));
DESCRIBE(LoanApplicants, Member<&LoanApplicants::Slots>(0), Member<&LoanApplicants::BonusFriendPoint>(1));

std::shared_ptr<RentMercenarySlot> RentMercenaries::FindMercenarySlotByInstanceId(
    std::string_view instanceId) const {
    for (const auto& slot : Slots)
        if (slot && instanceId == "Mercenary-" + slot->ownerId + "-" + slot->heroItemId) return slot;
    return nullptr;
}

}  // namespace talvenor
