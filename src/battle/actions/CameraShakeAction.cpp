#include "battle/presentation/Shaker.h"
#include "battle/skills/Action.h"
#include "battle/skills/DescribeSkill.h"

namespace talvenor {
namespace KSkill {

class CameraShakeAction : public Action {
public:
    std::string NameShake;

    void Act(Caster, const Characters&, const Visitors&) override { Shaker::Shake(NameShake); }
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace KSkill

using KSkill::CameraShakeAction;
DESCRIBE(CameraShakeAction, MEMBERS(NameShake));

}  // namespace talvenor
