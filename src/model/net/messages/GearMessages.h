#pragma once

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/heroes/ERace.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

COMMANDS(Gear, HERO_EQUIP_GEARS = 301, HERO_REMOVE_GEARS, HERO_CHANGE_GEAR, HERO_ENHANCE_GEAR,
         ENHANCE_GEAR_STONE = 310, HERO_ENHANCE_ARTIFACT, HERO_CHANGE_ARTIFACT, HERO_REMOVE_ARTIFACT,
         USE_ITEM_RESET_RACEGEAR = 501, REVERT_RACE_GEAR = 503)

struct HeroEquipGearsRequest : Request<NetAPICommand::HERO_EQUIP_GEARS, struct HeroEquipGearsResponse> {
    Text heroInstanceId;
    List<Text> gearInstanceIds;

    bool IsValid() const { return !heroInstanceId.empty() && !gearInstanceIds.empty(); }
    bool IsDuplicate() const;
};
struct HeroEquipGearsResponse : Response<HeroEquipGearsRequest> {};

struct HeroRemoveGearRequest : Request<NetAPICommand::HERO_REMOVE_GEARS, struct HeroRemoveGearResponse> {
    Text heroInstanceId;
    List<Text> gearInstanceIds;

    bool IsValid() const { return !heroInstanceId.empty() && !gearInstanceIds.empty(); }
    bool IsDuplicate() const;
};
struct HeroRemoveGearResponse : Response<HeroRemoveGearRequest> {};

struct HeroChangeGearRequest : Request<NetAPICommand::HERO_CHANGE_GEAR, struct HeroChangeGearResponse> {
    Text heroInstanceId, gearInstanceId;

    bool IsValid() const { return !heroInstanceId.empty() && !gearInstanceId.empty(); }
};
struct HeroChangeGearResponse : Response<HeroChangeGearRequest> {};

/// Each list of materials has a list of quantities beside it.
struct HeroEnhanceGearRequest : Request<NetAPICommand::HERO_ENHANCE_GEAR, struct HeroEnhanceGearResponse> {
    Text heroInstanceId, gearInstanceId;
    List<Text> gearMaterials;
    List<int> gearQuantities;
    List<Text> itemTokens;
    List<int> itemQuantities;
    int gainEP = 0;  // enhancement points

    bool IsValid() const;
    int GetNumOfItemInstance() const { return gearMaterials.Count() + itemTokens.Count(); }
};
struct HeroEnhanceGearResponse : Response<HeroEnhanceGearRequest> {};

struct EnhanceGearStoneRequest : Request<NetAPICommand::ENHANCE_GEAR_STONE, struct EnhanceGearStoneResponse> {
    Text gearInstanceId;

    bool IsValid() const { return !gearInstanceId.empty(); }
};
struct EnhanceGearStoneResponse : Response<EnhanceGearStoneRequest> {};

struct EnhanceArtifactRequest
    : Request<NetAPICommand::HERO_ENHANCE_ARTIFACT, struct EnhanceArtifactResponse> {
    Text artifactInstanceId;
};
struct EnhanceArtifactResponse : Response<EnhanceArtifactRequest> {};

struct HeroChangeArtifactRequest
    : Request<NetAPICommand::HERO_CHANGE_ARTIFACT, struct HeroChangeArtifactResponse> {
    Text heroInstanceId, artifactInstanceId;
    int slot = 0;
};
struct HeroChangeArtifactResponse : Response<HeroChangeArtifactRequest> {};

struct HeroRemoveArtifactRequest
    : Request<NetAPICommand::HERO_REMOVE_ARTIFACT, struct HeroRemoveArtifactResponse> {
    Text heroInstanceId, artifactInstanceId;

    bool IsValid() const { return !heroInstanceId.empty() && !artifactInstanceId.empty(); }
};
struct HeroRemoveArtifactResponse : Response<HeroRemoveArtifactRequest> {};

struct ResetRaceGearRequest : Request<NetAPICommand::USE_ITEM_RESET_RACEGEAR, struct ResetRaceGearResponse> {
    Text gearInstanceId;
};
struct ResetRaceGearResponse : Response<ResetRaceGearRequest> {
    ERace race{};
};

/// Undoes the last reset of a gear's race.
struct RevertRaceGearRequest : Request<NetAPICommand::REVERT_RACE_GEAR, struct RevertRaceGearResponse> {};
struct RevertRaceGearResponse : Response<RevertRaceGearRequest> {
    ERace race{};
};

}  // namespace talvenor
