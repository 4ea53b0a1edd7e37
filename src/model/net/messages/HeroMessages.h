#pragma once

#include <memory>

#include "engine/values/Text.h"
#include "foundation/QEVGameConst.h"
#include "model/heroes/SummonTypes.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;

COMMANDS(Hero, HERO_LEVEL_UP = 300, HERO_ASCEND = 305, HERO_RESET, HERO_CLAIM_STORY_REWARD, HERO_RESONATE,
         HERO_REMOVE_RESONATED, BUY_SLOT_RESONATE = 439, REFRESH_SLOT_RESONATE, OPEN_STRENGTHEN = 450,
         STRENGTHEN_BLESSING, SIGNATURE_LEVEL_UP = 1500, SKIN_EQUIP = 2200, GET_HERO_TRIAL = 4000)

struct HeroLevelUpRequest : Request<NetAPICommand::HERO_LEVEL_UP, struct HeroLevelUpResponse> {
    Text heroInstanceId;
    int currentLevel = 0, uptoLevel = 0;

    bool IsValid() const { return uptoLevel <= QEVGameConst::MAXIMUM_HERO_LEVEL && currentLevel < uptoLevel; }
};
struct HeroLevelUpResponse : Response<HeroLevelUpRequest> {};

struct HeroAscendRequest : Request<NetAPICommand::HERO_ASCEND, struct HeroAscendResponse> {
    int heroId = 0;  // of the hero table
};
struct HeroAscendResponse : Response<HeroAscendRequest> {};

struct HeroResetRequest : Request<NetAPICommand::HERO_RESET, struct HeroResetResponse> {
    Text heroInstanceId;
};
struct HeroResetResponse : Response<HeroResetRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct HeroClaimStoryRewardRequest
    : Request<NetAPICommand::HERO_CLAIM_STORY_REWARD, struct HeroClaimStoryRewardResponse> {
    static constexpr int kGems = 100;  // the reward

    Text heroInstanceId;

    bool IsValid() const { return !heroInstanceId.empty(); }
};
struct HeroClaimStoryRewardResponse : Response<HeroClaimStoryRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct HeroResonateRequest : Request<NetAPICommand::HERO_RESONATE, struct HeroResonateResponse> {
    Text heroInstanceId;
    int slot = 0;
};
struct HeroResonateResponse : Response<HeroResonateRequest> {
    int level = 0;
};

struct HeroRemoveResonatedRequest
    : Request<NetAPICommand::HERO_REMOVE_RESONATED, struct HeroRemoveResonatedResponse> {
    int slot = 0;
};
struct HeroRemoveResonatedResponse : Response<HeroRemoveResonatedRequest> {};

struct BuySlotResonateRequest : Request<NetAPICommand::BUY_SLOT_RESONATE, struct BuySlotResonateResponse> {
    ResonateBuyType buyType{};
};
struct BuySlotResonateResponse : Response<BuySlotResonateRequest> {
    int slotUnlocked = 0;
};

struct RefreshSlotResonateRequest
    : Request<NetAPICommand::REFRESH_SLOT_RESONATE, struct RefreshSlotResonateResponse> {
    int idx = 0;

    bool IsValid() const { return idx >= 0 && idx < 100; }
};
struct RefreshSlotResonateResponse : Response<RefreshSlotResonateRequest> {};

struct OpenStrengthenBlessingRequest
    : Request<NetAPICommand::OPEN_STRENGTHEN, struct OpenStrengthenBlessingResponse> {};
struct OpenStrengthenBlessingResponse : Response<OpenStrengthenBlessingRequest> {};

struct StrengthenBlessingRequest
    : Request<NetAPICommand::STRENGTHEN_BLESSING, struct StrengthenBlessingResponse> {
    int currentLevel = 0, uptoLevel = 0;
};
struct StrengthenBlessingResponse : Response<StrengthenBlessingRequest> {};

struct SignatureLevelUpRequest : Request<NetAPICommand::SIGNATURE_LEVEL_UP, struct SignatureLevelUpResponse> {
    Text heroInstanceId;
    int currentLevel = 0;  // -1: not yet active
    int uptoLevel = 0;
};
struct SignatureLevelUpResponse : Response<SignatureLevelUpRequest> {};

struct SkinEquipRequest : Request<NetAPICommand::SKIN_EQUIP, struct SkinEquipResponse> {
    Text heroInstanceId;
    int skinId = 0;

    bool IsValid() const { return skinId >= 0; }
};
struct SkinEquipResponse : Response<SkinEquipRequest> {};

struct GetTrialHeroRequest : Request<NetAPICommand::GET_HERO_TRIAL, struct GetTrialHeroResponse> {
    Text heroTrialId;         // catalogue id
    Text highestPowerHeroId;  // instance id
};
struct GetTrialHeroResponse : Response<GetTrialHeroRequest> {
    std::shared_ptr<GiftPack> reward;
};

}  // namespace talvenor
