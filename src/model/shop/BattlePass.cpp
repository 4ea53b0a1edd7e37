#include "model/shop/BattlePass.h"

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(BattlePass,
         Member<&Self::startAt>(0),
         Member<&Self::endAt>(1),
         Member<&Self::version>(2),
         Member<&Self::cumQP>(3),
         Member<&Self::freeLevel>(4),
         Member<&Self::paidLevel>(5),
         Member<&Self::freeClaimed>(6),
         Member<&Self::paidClaimed>(7),
         Member<&Self::isPaid>(8));
DESCRIBE(GloriusPassLimit, Member<&Self::resetAt>(0), Member<&Self::matchesCount>(1));

bool BattlePass::IsRunning() const {
    const DateTime now = UtcTime::Now();
    return version >= 1 && startAt <= now && now <= endAt;
}
void BattlePass::Reset() { *this = {.startAt = startAt, .endAt = endAt, .version = version, .freeLevel = 1}; }
void GloriusPassLimit::Reset() { *this = {.resetAt = UtcTime::Tomorrow()}; }

}  // namespace talvenor
