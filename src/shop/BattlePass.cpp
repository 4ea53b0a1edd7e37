#include "shop/BattlePass.h"

#include "engine/describe/Describe.h"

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

}  // namespace talvenor
