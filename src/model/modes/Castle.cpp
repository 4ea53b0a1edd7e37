/*
 * Keeps a castle's defenders, protection and current attacker, and answers questions about the
 * season and the store. Defence and substitute teams are set separately, each without dead heroes,
 * and FillDefTeamWithSub then closes gaps in the first from the second. A season's state is worked
 * out from its dates and the current UTC time on each call, so nothing has to be updated when a
 * date passes.
 */
#include "model/modes/Castle.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"

namespace talvenor {

DESCRIBE(CastleLordPerk,
         Member<&Self::instanceId>(0),
         Member<&Self::perkId>(1),
         Member<&Self::battlesLeft>(2),
         Member<&Self::castleId>(3));
DESCRIBE(Castle,
         Member<&Self::castleId>(0, "i"),
         Member<&Self::ownerId>(1, "o"),
         Member<&Self::ownerServer>(2, "s"),
         Member<&Self::isBusy>(3, "b"),
         Member<&Self::protectionExpiringTime>(4, "p"),
         Member<&Self::defenseTeam>(5, "dt"),
         Member<&Self::subDefTeam>(6, "st"),
         Member<&Self::protectedFromPlayer>(7, "pp"),
         Member<&Self::listTimedPerks>(8, "tp"),
         Member<&Self::currentAttackerId>(9, "cf"),
         Member<&Self::currentAttackerServer>(10, "cs"),
         Member<&Self::attackTime>(11, "ta"),
         Member<&Self::ownerAvatar>(12, "a"),
         Member<&Self::ownerFrame>(13, "f"),
         Member<&Self::ownerLevel>(14, "l"));
DESCRIBE(CastleSeasonData,
         Member<&Self::dictCastle>(0, "d"),
         Member<&Self::expireDate>(1, "e"),
         Member<&Self::activeDate>(2, "a"),
         Member<&Self::nextActiveDate>(3, "n"));
DESCRIBE(CastleStoreItem,
         Member<&Self::itemId>(0),
         Member<&Self::amount>(1),
         Member<&Self::famePoint>(2),
         Member<&Self::gem>(3),
         Member<&Self::isBought>(4));
DESCRIBE(CastleStoreData, Member<&Self::listItem>(0), Member<&Self::resetStore>(1));
DESCRIBE(CastleActionData,
         Member<&Self::lastTimeCollectFame>(0, "lf"),
         Member<&Self::lastTimeCollectResource>(1, "lr"));

// Protection is over at the expiring time itself, not just after it.
bool Castle::IsBeingProtected() const { return UtcTime::Now() < protectionExpiringTime; }

// Copies the teams without empty slots and dead heroes, and keeps team and slot numbers. A team
// with nobody standing gets no entry at all, because entries are made only when a hero is stored.
static HeroTeams Standing(const HeroTeams& teams) {
    HeroTeams standing = kEmpty;
    for (const auto& [number, team] : teams)
        for (const auto& [slot, hero] : team)
            if (hero && hero->status != HeroStatus::DIED) standing[number][slot] = hero;
    return standing;
}
void Castle::SetDefenseTeam(const HeroTeams& team) { defenseTeam = Standing(team); }
void Castle::SetSubDefenseTeam(const HeroTeams& team) { subDefTeam = Standing(team); }

// Defenders keep their slots, and substitutes take only empty ones. With defenders in slots 1 and
// 3 and substitutes in 1 and 2, only the second substitute moves up. Call it after SetDefenseTeam,
// which replaces the whole defence and would discard the substitutes.
void Castle::FillDefTeamWithSub() {
    for (const auto& [number, team] : subDefTeam) {
        HeroTeam& defence = defenseTeam[number];
        for (const auto& [slot, hero] : team)
            if (auto& place = defence[slot]; !place) place = hero;
    }
}

// Substitutes who filled a gap remain in subDefTeam, so their ids can appear in both lists.
List<int> Castle::GetListDefenseHeroId(bool isSubDef) const {
    List<int> heroes = kEmpty;
    for (const auto& [number, team] : isSubDef ? subDefTeam : defenseTeam)
        for (const auto& [slot, hero] : team)
            if (hero) heroes.push_back(hero->id);
    return heroes;
}

// Sets the three fields together, so that id, server and time belong to the same attack.
void Castle::CacheAttacker(const Text& attackerId, int attackerServer, DateTime since) {
    currentAttackerId = attackerId;
    currentAttackerServer = attackerServer;
    attackTime = since;
}

bool CastleSeasonData::IsInit() const {
    // The earliest date decides, so a single date left at its default makes the season count as
    // not set up.
    return std::min({expireDate, activeDate, nextActiveDate}) > DateTime();
}
bool CastleSeasonData::IsActive() const {
    // Read once, so both comparisons use the same moment. The season includes activeDate but not
    // expireDate, where IsConcluded takes over.
    const DateTime now = UtcTime::Now();
    return IsInit() && activeDate <= now && now < expireDate;
}
// Before activeDate, or without all dates, a season is neither active nor concluded.
bool CastleSeasonData::IsConcluded() const { return IsInit() && UtcTime::Now() >= expireDate; }

std::shared_ptr<CastleStoreItem> CastleStoreData::GetItemByItemId(std::string_view itemId) const {
    return FindBy(listItem, &CastleStoreItem::itemId, itemId);
}
bool CastleStoreData::IsItemBought(std::string_view itemId) const {
    const auto item = GetItemByItemId(itemId);
    // An item that the store doesn't list counts as not bought.
    return item && item->isBought;
}

}  // namespace talvenor
