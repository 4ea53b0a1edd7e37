#include "battle/actions/AttributeActions.h"
#include "battle/skills/DescribeSkill.h"
#include "heroes/elder_tree/ElderTreeNode.h"

namespace talvenor {

/// A bonus for the whole battle, multiplied by the number of times that it was learnt.
class ElderTreeModifyAttribute : public ElderTreeNode {
public:
    Ref<TargetBehaviour> _Term;  // the units that get it; null: all of its side
    Ref<KSkill::ModifierAttribute> Modifer;

    void OnStartBattlePhase() override {
        const Ref<KSkill::ModifierAttribute> modifier = Prepare(Modifer);
        if (!modifier) return;
        const auto rank = static_cast<float>(_Rank);
        for (AttributeToChange& change : modifier->PropertiesChanged) {
            change.NewValue *= rank;
            change.percent *= rank;
        }
        for (AttributeSoftToChange& change : modifier->SoftProperties) {
            change.valueModify.flatValue *= rank;
            change.valueModify.percent *= rank;
        }
        Characters units;
        if (_Term)
            _Term->Func(this, Position(), units);
        else
            units = OwnUnits();
        for (Unit unit : units) {
            const int health = unit->MaxHP();
            modifier->Act(this, {unit}, {});
            Grow(unit, health);
        }
    }
};

DESCRIBE(ElderTreeModifyAttribute, MEMBERS(_Term, Modifer));

}  // namespace talvenor
