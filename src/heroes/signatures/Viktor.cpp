/*
 * Marks the units that Viktor's trap damages and gives the marked ones to a damage modifier, which
 * is attached to his ultimate. A trap hit adds or renews a mark and wakes the updates, which count
 * the marks down and sleep once none are left. The modifier gets a fresh list whenever the set of
 * marked units changes. A second signature widens the ultimate after each use.
 */
#include "heroes/abilities/Viktor.h"

#include <algorithm>
#include <memory>

#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/scene/SceneObject.h"
#include "heroes/signatures/BaseSignature.h"

namespace talvenor {

/// Viktor's ultimate deals more damage to enemies that his trap has struck in the last markTime seconds.
class VictorSign0 : public BaseSignature {
public:
    // Abilities receive the address of this object, so it has to remain a member that outlives
    // their use.
    ViktorSign0UltimateDamageNormalize ultimateDamageNormmalize;
    float markTime = 0;
    std::shared_ptr<VFXSettings> victorOverloadVfxSettings;

    void Initialize(AbilityController&) override { ultimateDamageNormmalize.EndNormalize(); }
    void DoUpdate(AbilityController&, float deltaTime) override {
        if (marks_.empty()) return Sleep();
        for (Mark& mark : marks_) mark.left -= deltaTime;
        if (std::erase_if(marks_, [](const Mark& mark) { return mark.left <= 0; }) > 0)
            UpdateMarkCharacters();
    }
    void TurnOffVFX() override { TurnOff(victorOverloadVfxSettings); }

protected:
    void BeforeAbility(AbilityController& use, BaseAbility& ability) override {
        if (dynamic_cast<ViktorUltimateAbility*>(&ability)) use.AddModifier(&ultimateDamageNormmalize);
        if (auto* trap = dynamic_cast<ViktorAbility1*>(&ability))
            Follow<&VictorSign0::OnAbility1DamageCharacter>(trap->OnAbility1DamageCharacter, this);
    }

private:
    struct Mark {
        Ref<ICharacter> unit;
        float left;
    };
    void OnAbility1DamageCharacter(const Ref<ICharacter>& unit) {
        if (!unit) return;
        Wake();
        // A unit has one mark at most, and a new hit restarts it: with a markTime of 4, hits at 0
        // and 3 seconds keep the mark until 7. The set of units is the same, so the modifier needs
        // no update.
        if (const auto known = std::ranges::find(marks_, unit, &Mark::unit); known != marks_.end()) {
            known->left = markTime;
        } else {
            marks_.push_back({unit, markTime});
            UpdateMarkCharacters();
        }
        if (!victorOverloadVfxSettings) return;
        // The old effect goes first, so that repeated hits do not pile up effects on the unit.
        victorOverloadVfxSettings->RemoveFrom(unit->GetTransform());
        victorOverloadVfxSettings->SpawnOn(unit->GetTransform(), true);
    }
    void UpdateMarkCharacters() {
        Characters marked;
        for (const Mark& mark : marks_) marked.push_back(mark.unit);
        ultimateDamageNormmalize.UpdateMarkCharacters(marked);
    }

    PooledList<Mark> marks_;
};

/// Makes Viktor's ultimate larger, and even larger with each use.
class VictorSign30 : public BaseSignature {
public:
    float bonusRange = 0;

protected:
    void AfterAbility(AbilityController&, BaseAbility& ability) override {
        auto* storm = dynamic_cast<ViktorUltimateAbility*>(&ability);
        if (!storm) return;
        // The new range is stored in the ability itself, so the bonus adds up over its uses until
        // kFarthest stops it.
        storm->Range = std::min(storm->Range + bonusRange, ViktorUltimateAbility::kFarthest);
        // The centre cell plus the range on both sides: a range of 3 is 7 cells wide.
        const float cells = 2 * storm->Range + 1;
        if (storm->VFXElectricIngame_)
            storm->VFXElectricIngame_->GetTransform().SetLocalScale({cells, 1, cells});
    }
};

DESCRIBE(ViktorSign0UltimateDamageNormalize, MEMBERS(percentBonus, factor, flat));
DESCRIBE(VictorSign0, MEMBERS(ultimateDamageNormmalize, markTime, victorOverloadVfxSettings));
DESCRIBE(VictorSign30, MEMBERS(bonusRange));

}  // namespace talvenor
