/*
 * Checks gear requests for repeated ids and usable enhancement costs, and describes the gear and
 * artifact message types by tying their fields to numbers. The checks are separate from the
 * descriptions, so a handler has to call them itself.
 */
#include "net/messages/GearMessages.h"

#include <set>

#include "engine/describe/Describe.h"

namespace talvenor {

// A set keeps one copy of equal ids, so a smaller set means a repeat: a, b, a gives 2 < 3 and
// true, while an empty list gives 0 < 0 and false. The views borrow the text of ids, which
// outlives the temporary set.
static bool HasDuplicate(const List<Text>& ids) {
    return std::set<std::string_view>(ids.begin(), ids.end()).size() < ids.size();
}
// True means the request holds a repeated id, the opposite sense of IsValid below.
bool HeroEquipGearsRequest::IsDuplicate() const { return HasDuplicate(gearInstanceIds); }
bool HeroRemoveGearRequest::IsDuplicate() const { return HasDuplicate(gearInstanceIds); }

bool HeroEnhanceGearRequest::IsValid() const {
    // Equal sizes let one index serve both the materials and their quantities.
    bool gears = !gearMaterials.empty() && gearMaterials.size() == gearQuantities.size();
    bool items = !itemTokens.empty() && itemTokens.size() == itemQuantities.size();
    // Hero and gear ids are both required, plus at least one usable cost: 2 materials with 2
    // quantities pass without item tokens.
    return !heroInstanceId.empty() && !gearInstanceId.empty() && (gears || items);
}

DESCRIBE(HeroEquipGearsRequest, Member<&HeroEquipGearsRequest::heroInstanceId>(0),
         Member<&HeroEquipGearsRequest::gearInstanceIds>(1));
DESCRIBE(HeroEquipGearsResponse);
DESCRIBE(HeroRemoveGearRequest, Member<&HeroRemoveGearRequest::heroInstanceId>(0),
         Member<&HeroRemoveGearRequest::gearInstanceIds>(1));
DESCRIBE(HeroRemoveGearResponse);
DESCRIBE(HeroChangeGearRequest, Member<&HeroChangeGearRequest::heroInstanceId>(0),
         Member<&HeroChangeGearRequest::gearInstanceId>(1));
DESCRIBE(HeroChangeGearResponse);
DESCRIBE(HeroEnhanceGearRequest, Member<&HeroEnhanceGearRequest::heroInstanceId>(0),
         Member<&HeroEnhanceGearRequest::gearInstanceId>(1),
         Member<&HeroEnhanceGearRequest::gearMaterials>(2),
         Member<&HeroEnhanceGearRequest::gearQuantities>(3), Member<&HeroEnhanceGearRequest::itemTokens>(4),
         Member<&HeroEnhanceGearRequest::itemQuantities>(5), Member<&HeroEnhanceGearRequest::gainEP>(6));
DESCRIBE(HeroEnhanceGearResponse);
DESCRIBE(EnhanceGearStoneRequest, Member<&EnhanceGearStoneRequest::gearInstanceId>(0));
DESCRIBE(EnhanceGearStoneResponse);
DESCRIBE(EnhanceArtifactRequest, Member<&EnhanceArtifactRequest::artifactInstanceId>(0));
DESCRIBE(EnhanceArtifactResponse);
// The slot is described here but not in the removal request, which has just the hero and artifact
// ids.
DESCRIBE(HeroChangeArtifactRequest, Member<&HeroChangeArtifactRequest::heroInstanceId>(0),
         Member<&HeroChangeArtifactRequest::artifactInstanceId>(1),
         Member<&HeroChangeArtifactRequest::slot>(2));
DESCRIBE(HeroChangeArtifactResponse);
DESCRIBE(HeroRemoveArtifactRequest, Member<&HeroRemoveArtifactRequest::heroInstanceId>(0),
         Member<&HeroRemoveArtifactRequest::artifactInstanceId>(1));
DESCRIBE(HeroRemoveArtifactResponse);
DESCRIBE(ResetRaceGearRequest, Member<&ResetRaceGearRequest::gearInstanceId>(0));
DESCRIBE(ResetRaceGearResponse, Member<&ResetRaceGearResponse::race>(0));
DESCRIBE(RevertRaceGearRequest);
DESCRIBE(RevertRaceGearResponse, Member<&RevertRaceGearResponse::race>(0));

}  // namespace talvenor
