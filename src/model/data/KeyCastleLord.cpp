#include "model/data/KeyCastleLord.h"

#include "engine/describe/Describe.h"
#include "model/data/CreateRecords.h"
#include "model/modes/Castle.h"
#include "model/modes/CastleLordInfo.h"

namespace talvenor {

DESCRIBE(KeyCastleLord, Member<&Self::castleLordInfo>("0"));

KeyCastleLord::KeyCastleLord() { CreateRecords(*this); }

namespace {

template <class Where>
List<std::shared_ptr<CastleLordPerk>> FindActivePerks(const std::shared_ptr<CastleLordInfo>& info,
                                                      Where where) {
    List<std::shared_ptr<CastleLordPerk>> perks = kEmpty;
    if (info)
        for (const auto& perk : info->timedPerks)
            if (perk && perk->battlesLeft > 0 && where(perk->castleId)) perks.push_back(perk);
    return perks;
}

}  // namespace

List<std::shared_ptr<CastleLordPerk>> KeyCastleLord::GetListTimedPerksEquippedInThisCastle(
    int castleId) const {
    return FindActivePerks(castleLordInfo, [&](int castle) { return castle == castleId; });
}
List<std::shared_ptr<CastleLordPerk>> KeyCastleLord::GetListAvailableTimePerks() const {
    return FindActivePerks(castleLordInfo, [](int castle) { return castle < 1; });
}

}  // namespace talvenor
