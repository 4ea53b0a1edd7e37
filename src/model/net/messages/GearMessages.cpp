#include "model/net/messages/GearMessages.h"

#include <set>

#include "engine/describe/Describe.h"

namespace talvenor {

static bool HasDuplicate(const List<Text>& ids) {
    return std::set<std::string_view>(ids.begin(), ids.end()).size() < ids.size();
}
bool HeroEquipGearsRequest::IsDuplicate() const { return HasDuplicate(gearInstanceIds); }
bool HeroRemoveGearRequest::IsDuplicate() const { return HasDuplicate(gearInstanceIds); }

bool HeroEnhanceGearRequest::IsValid() const {
    bool gears = !gearMaterials.empty() && gearMaterials.size() == gearQuantities.size();
    bool items = !itemTokens.empty() && itemTokens.size() == itemQuantities.size();
    return !heroInstanceId.empty() && !gearInstanceId.empty() && (gears || items);
}

DESCRIBE(HeroEquipGearsRequest, Member<&Self::heroInstanceId>(0), Member<&Self::gearInstanceIds>(1));
DESCRIBE(HeroEquipGearsResponse);
DESCRIBE(HeroRemoveGearRequest, Member<&Self::heroInstanceId>(0), Member<&Self::gearInstanceIds>(1));
DESCRIBE(HeroRemoveGearResponse);
DESCRIBE(HeroChangeGearRequest, Member<&Self::heroInstanceId>(0), Member<&Self::gearInstanceId>(1));
DESCRIBE(HeroChangeGearResponse);
DESCRIBE(HeroEnhanceGearRequest,
         Member<&Self::heroInstanceId>(0),
         Member<&Self::gearInstanceId>(1),
         Member<&Self::gearMaterials>(2),
         Member<&Self::gearQuantities>(3),
         Member<&Self::itemTokens>(4),
         Member<&Self::itemQuantities>(5),
         Member<&Self::gainEP>(6));
DESCRIBE(HeroEnhanceGearResponse);
DESCRIBE(EnhanceGearStoneRequest, Member<&Self::gearInstanceId>(0));
DESCRIBE(EnhanceGearStoneResponse);
DESCRIBE(EnhanceArtifactRequest, Member<&Self::artifactInstanceId>(0));
DESCRIBE(EnhanceArtifactResponse);
DESCRIBE(HeroChangeArtifactRequest,
         Member<&Self::heroInstanceId>(0),
         Member<&Self::artifactInstanceId>(1),
         Member<&Self::slot>(2));
DESCRIBE(HeroChangeArtifactResponse);
DESCRIBE(HeroRemoveArtifactRequest, Member<&Self::heroInstanceId>(0), Member<&Self::artifactInstanceId>(1));
DESCRIBE(HeroRemoveArtifactResponse);
DESCRIBE(ResetRaceGearRequest, Member<&Self::gearInstanceId>(0));
DESCRIBE(ResetRaceGearResponse, Member<&Self::race>(0));
DESCRIBE(RevertRaceGearRequest);
DESCRIBE(RevertRaceGearResponse, Member<&Self::race>(0));

}  // namespace talvenor
