#include "battle/values/BasicAttackData.h"

#include "engine/core/Pooled.h"

namespace talvenor {

BasicAttack BasicAttackCreater::Create() { return MakePooled<BasicAttackData>(); }
BasicAttack BasicAttackCreater::Create(const BasicAttackData& data) {
    return MakePooled<BasicAttackData>(data);
}

}  // namespace talvenor
