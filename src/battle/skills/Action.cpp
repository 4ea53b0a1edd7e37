#include "battle/skills/Action.h"

#include "battle/skills/DescribeSkill.h"

namespace talvenor {

using KSkill::Action;
using KSkill::ActionOverTime;
DESCRIBE(Action);
DESCRIBE(ActionOverTime);

}  // namespace talvenor
