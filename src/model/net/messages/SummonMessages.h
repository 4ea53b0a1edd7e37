#pragma once

#include <memory>

#include "engine/values/List.h"
#include "model/heroes/SummonTypes.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;

COMMANDS(Summon, SUMMON_HERO = 400, SWITCH_RACE = 426, GRAND_SUMMON = 442, GRAND_SUMMON_CHANGE_HERO,
         DESIRE_SUMMON_SELECT_HERO = 460)

struct SummonHeroRequest : Request<NetAPICommand::SUMMON_HERO, struct SummonHeroResponse> {
    SummonHeroType summonType{};
};
struct SummonHeroResponse : Response<SummonHeroRequest> {
    List<int> listHeroId;
    std::shared_ptr<GiftPack> giftPackBonus;
    int numOfSummon = 0, incrHeroCoin = 0, incrHeroEssence = 0;
};

struct SwitchRaceRequest : Request<NetAPICommand::SWITCH_RACE, struct SwitchRaceResponse> {
    int race = 0;  // Elf 0, Undead 1, Goblin 2, Human 3, Beast 4, God 5, Demon 6, Naga 7
};
struct SwitchRaceResponse : Response<SwitchRaceRequest> {};

struct GrandSummonRequest : Request<NetAPICommand::GRAND_SUMMON, struct GrandSummonResponse> {
    GrandSummonType summonType{};
};
struct GrandSummonResponse : Response<GrandSummonRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct GrandSummonChangeHeroRequest
    : Request<NetAPICommand::GRAND_SUMMON_CHANGE_HERO, struct GrandSummonChangeHeroResponse> {
    int heroEpicId = 0, heroLegendId = 0;
};
struct GrandSummonChangeHeroResponse : Response<GrandSummonChangeHeroRequest> {};

struct DesireSummonSelectHeroRequest
    : Request<NetAPICommand::DESIRE_SUMMON_SELECT_HERO, struct DesireSummonSelectHeroResponse> {
    int heroLegendaryId = 0, heroEpicId = 0;
};
struct DesireSummonSelectHeroResponse : Response<DesireSummonSelectHeroRequest> {};

}  // namespace talvenor
