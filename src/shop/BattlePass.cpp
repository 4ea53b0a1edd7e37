#include "shop/BattlePass.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(BattlePass, Member<&BattlePass::startAt>(0), Member<&BattlePass::endAt>(1),
         Member<&BattlePass::version>(2), Member<&BattlePass::cumQP>(3), Member<&BattlePass::freeLevel>(4),
         Member<&BattlePass::paidLevel>(5), Member<&BattlePass::freeClaimed>(6),
         Member<&BattlePass::paidClaimed>(7), Member<&BattlePass::isPaid>(8));
DESCRIBE(GloriusPassLimit, Member<&GloriusPassLimit::resetAt>(0), Member<&GloriusPassLimit::matchesCount>(1));

}  // namespace talvenor
