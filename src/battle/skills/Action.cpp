#include "battle/skills/Action.h"

#include "battle/skills/DescribeSkill.h"

namespace talvenor {

void KSkill::ActAll(const std::vector<Ref<Action>>& actions, Caster caster, const Characters& targets,
                    const Visitors& extra) {
    for (size_t i = 0; i < actions.size(); ++i)
        if (actions[i]) actions[i]->Act(caster, targets, extra);
}

using KSkill::Action;
using KSkill::ActionOverTime;
DESCRIBE(Action);
DESCRIBE(ActionOverTime);

}  // namespace talvenor
