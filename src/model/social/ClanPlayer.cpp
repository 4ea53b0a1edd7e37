/*
 * Describes clan members and applicants and keeps each member's best damage per boss. ClanMember
 * and ClanApplication extend the fields of ClanPlayer, so their own numbers start at 7, after its
 * 0 to 6.
 */
#include "model/social/ClanPlayer.h"

#include <algorithm>

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClanPlayer,
         Member<&Self::playFabId>(0, "i"),
         Member<&Self::entityId>(1, "e"),
         Member<&Self::displayName>(2, "n"),
         Member<&Self::level>(3, "l"),
         Member<&Self::server>(4, "s"),
         Member<&Self::avatar>(5, "a"),
         Member<&Self::frame>(6, "f"));
DESCRIBE(ClanMember,
         Extends<ClanPlayer>(),
         Member<&Self::activityPoint>(7, "p"),
         Member<&Self::role>(8, "r"),
         Member<&Self::highestDamageKoL>(9, "kol"),
         Member<&Self::highestDamageQoD>(10, "qod"),
         Member<&Self::checkedIn>(11, "c"),
         Member<&Self::loginAt>(12, "t"));
DESCRIBE(ClanApplication, Extends<ClanPlayer>(), Member<&Self::timeSent>(7));

std::optional<ClanPlayer::Entity> ClanPlayer::EntityKey() const {
    return entityId.empty() ? std::nullopt : std::optional(Entity{entityId, "title_player_account"});
}
// Chooses the field for both the reader and the updater, so that they can't disagree on the boss.
// Null means a boss without a record.
static int64_t* DamageOf(ClanMember& member, ClanBossType boss) {
    if (boss == ClanBossType::KING_OF_LIGHT) return &member.highestDamageKoL;
    return boss == ClanBossType::QUEEN_OF_DARKNESS ? &member.highestDamageQoD : nullptr;
}
int64_t ClanMember::GetHighestDamageByBossType(ClanBossType boss) const {
    // The cast only lets a const member use DamageOf; nothing is written through the pointer.
    const int64_t* damage = DamageOf(const_cast<ClanMember&>(*this), boss);
    return damage ? *damage : 0;
}
void ClanMember::UpdateHighestDamage(ClanBossType boss, int64_t damage) {
    // A lower damage leaves the record as it is, and an unknown boss is ignored.
    if (int64_t* best = DamageOf(*this, boss)) *best = std::max(*best, damage);
}

}  // namespace talvenor
