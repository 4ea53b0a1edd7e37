#include "model/modes/CastleLordInfo.h"

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "model/modes/Castle.h"

namespace talvenor {

DESCRIBE(CastleLordInfo, Member<&Self::freeTicket>("ft"), Member<&Self::timeClaimFreeItems>("tt"),
         Member<&Self::timedPerks>("p"), Member<&Self::restrictedAttackTime>("rt"),
         Member<&Self::castleActionData>("ca"), Member<&Self::castleStore>("s"),
         Member<&Self::initTime>("it"), Member<&Self::timeBuyTicket>("b"), Member<&Self::freePotion>("r"),
         Member<&Self::castleLordAtkData>("atk"), Member<&Self::dictInjuredHeroes>("ih"));

CastleLordInfo::CastleLordInfo() : castleStore(std::make_shared<CastleStoreData>()) {}

void CastleLordInfo::ClearData() {
    castleLordAtkData = kEmpty;
    dictInjuredHeroes = kEmpty;
    castleStore = std::make_shared<CastleStoreData>();
    castleActionData = kEmpty;
    restrictedAttackTime = {};
    timeBuyTicket = 0;
}

void CastleLordInfo::UpdateInjuredHeroes(const HeroTeams& heroes) {
    for (const auto& [number, team] : heroes)
        for (const auto& [slot, hero] : team) {
            if (!hero) continue;
            if (hero->status == HeroStatus::DIED)
                dictInjuredHeroes[hero->id] = 0;
            else if (hero->hpPercent < 1)
                dictInjuredHeroes[hero->id] = hero->hpPercent;
        }
}

namespace {

using Actions = Map<int, std::shared_ptr<CastleActionData>>;

int64_t LastTime(const Actions& actions, int castleId, int64_t CastleActionData::*time) {
    const auto action = actions.Get(castleId);
    return action ? (*action).*time : UtcTime::CurrentSeconds();
}
void SetLastTime(Actions& actions, int castleId, int64_t CastleActionData::*member, int64_t time) {
    auto& action = actions[castleId];
    if (!action) action = std::make_shared<CastleActionData>();
    (*action).*member = time;
}

}  // namespace

int64_t CastleLordInfo::GetLastTimeCollectFame(int castleId) const {
    return LastTime(castleActionData, castleId, &CastleActionData::lastTimeCollectFame);
}
void CastleLordInfo::SetLastTimeCollectFame(int castleId, int64_t time) {
    SetLastTime(castleActionData, castleId, &CastleActionData::lastTimeCollectFame, time);
}
int64_t CastleLordInfo::GetLastTimeCollectResource(int castleId) const {
    return LastTime(castleActionData, castleId, &CastleActionData::lastTimeCollectResource);
}
void CastleLordInfo::SetLastTimeCollectResource(int castleId, int64_t time) {
    SetLastTime(castleActionData, castleId, &CastleActionData::lastTimeCollectResource, time);
}

}  // namespace talvenor
