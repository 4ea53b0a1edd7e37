#include "modes/castle_lord/Castle.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/BattleHeroInfo.h"

namespace talvenor {

DESCRIBE(CastleLordPerk, Member<&CastleLordPerk::instanceId>(0), Member<&CastleLordPerk::perkId>(1),
         Member<&CastleLordPerk::battlesLeft>(2), Member<&CastleLordPerk::castleId>(3));
DESCRIBE(Castle, Member<&Castle::castleId>(0, "i"), Member<&Castle::ownerId>(1, "o"),
         Member<&Castle::ownerServer>(2, "s"), Member<&Castle::isBusy>(3, "b"),
         Member<&Castle::protectionExpiringTime>(4, "p"), Member<&Castle::defenseTeam>(5, "dt"),
         Member<&Castle::subDefTeam>(6, "st"), Member<&Castle::protectedFromPlayer>(7, "pp"),
         Member<&Castle::listTimedPerks>(8, "tp"), Member<&Castle::currentAttackerId>(9, "cf"),
         Member<&Castle::currentAttackerServer>(10, "cs"), Member<&Castle::attackTime>(11, "ta"),
         Member<&Castle::ownerAvatar>(12, "a"), Member<&Castle::ownerFrame>(13, "f"),
         Member<&Castle::ownerLevel>(14, "l"));
DESCRIBE(CastleSeasonData, Member<&CastleSeasonData::dictCastle>(0, "d"),
         Member<&CastleSeasonData::expireDate>(1, "e"), Member<&CastleSeasonData::activeDate>(2, "a"),
         Member<&CastleSeasonData::nextActiveDate>(3, "n"));
DESCRIBE(CastleStoreItem, Member<&CastleStoreItem::itemId>(0), Member<&CastleStoreItem::amount>(1),
         Member<&CastleStoreItem::famePoint>(2), Member<&CastleStoreItem::gem>(3),
         Member<&CastleStoreItem::isBought>(4));
DESCRIBE(CastleStoreData, Member<&CastleStoreData::listItem>(0), Member<&CastleStoreData::resetStore>(1));
DESCRIBE(CastleActionData, Member<&CastleActionData::lastTimeCollectFame>(0, "lf"),
         Member<&CastleActionData::lastTimeCollectResource>(1, "lr"));

bool CastleSeasonData::IsInit() const {
    return std::min({expireDate, activeDate, nextActiveDate}) > DateTime();
}
bool CastleSeasonData::IsActive() const {
    const DateTime now = UtcTime::Now();
    return IsInit() && activeDate <= now && now < expireDate;
}
bool CastleSeasonData::IsConcluded() const { return IsInit() && UtcTime::Now() >= expireDate; }

std::shared_ptr<CastleStoreItem> CastleStoreData::GetItemByItemId(std::string_view itemId) const {
    for (const auto& item : listItem)
        if (item && item->itemId == itemId) return item;
    return nullptr;
}
bool CastleStoreData::IsItemBought(std::string_view itemId) const {
    const auto item = GetItemByItemId(itemId);
    return item && item->isBought;
}

}  // namespace talvenor
