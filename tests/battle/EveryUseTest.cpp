#include <gtest/gtest.h>

#include "battle/actions/NormalAttackHooks.h"
#include "battle/board/ChessManager.h"
#include "battle/services/HealingSystem.h"
#include "battle/skills/Ability.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/BaseAbility.h"
#include "battle/values/CCValueType.h"
#include "engine/core/Pooled.h"
#include "engine/describe/Description.h"
#include "engine/describe/Raw.h"
#include "engine/math/Random.h"
#include "support/Battle.h"

namespace talvenor {
namespace {

using KSkill::Action;
using KSkill::ActionOverTime;

/// Two heroes against two, with normal attacks and long lives, so that every effect of an ability shows.
class Fight : public Battle {
public:
    // A retry puts everybody back on the formation's cells, so they have to begin there, too.
    Fight() : Battle({Hero("Bram"), Hero("Bram")}, {Hero("Bram"), Hero("Bram")}) {
        Prepare();
        Run(3.2f);
    }
    void Prepare() {
        Random::Battle().Seed(7);
        for (const Unit& unit : {Mine(0), Mine(1), Enemy(0), Enemy(1)}) {
            unit->DoSilent(MakePooled<CCConst_>(9999.0f, true), nullptr);
            unit->SetMaxHP(100000);
            unit->SetCurrentHp(50000);
            unit->SetFury(0);
        }
    }
    /// Begins again as after a defeat, and returns what everybody's blows and heals do then.
    std::vector<float> Retry() {
        AbilityManager::Instance().ClearAll();
        Game().heroesManager->ResetHeroFromRetry();
        Game().StartBattle();
        Prepare();
        auto& blow = Make<CreateInstanceBasicAttackData>();
        blow.IsApplyHitEffect = true;
        std::vector<float> seen;
        for (size_t i = 0; i < 2; ++i)
            for (const auto& [unit, other] : {std::pair(Mine(i), Enemy(i)), std::pair(Enemy(i), Mine(i))}) {
                for (const float value :
                     {unit->AttackDamage(), unit->AttackSpeed(), unit->MovementSpeed(), unit->Fury()})
                    seen.push_back(value);
                unit->OnTakeSkillDamage({.amount = 100, .type = DamageType::Magical, .attacker = other});
                seen.push_back(unit->CurrentHp());
                blow.Act(other, {unit}, {});
                seen.push_back(unit->CurrentHp());
                HealingSystem::Heal(other, {unit}, 500, {}, 0);
                seen.push_back(unit->CurrentHp());
                seen.push_back(unit->Fury());
            }
        return seen;
    }
};

/// Returns a hash of an ability's second use: with the copy that the first use has left, or with a new one.
uint64_t SecondUse(const Ref<BaseAbility>& ability, bool isNewCopy,
                   std::vector<float>* afterwards = nullptr) {
    Fight fight;
    AbilityManager& abilities = AbilityManager::Instance();
    Ref<AbilityController> controller = &abilities.AddExtraAbility(fight.Mine(), ability);
    for (const bool isSecond : {false, true}) {
        if (!controller || (isSecond && isNewCopy))
            controller = &abilities.AddExtraAbility(fight.Mine(), ability);
        controller->StartAbility();
        fight.Run(4);
        if (controller && !controller->IsCompeleted()) controller->ChangeToState(nullptr);
        fight.Run(1);
    }
    const uint64_t course = fight.Trace();
    if (afterwards) *afterwards = fight.Retry();
    return course;
}

void ExpectEqualUses(const Ref<BaseAbility>& ability) {
    static const std::vector<float> untouched = [] {
        Fight fight;
        fight.Run(10);
        return fight.Retry();
    }();
    std::vector<float> afterwards;
    EXPECT_EQ(SecondUse(ability, false, &afterwards), SecondUse(ability, true))
        << "a used copy does something else than a new one";
    EXPECT_EQ(afterwards, untouched) << "something stays on a unit after the battle";
}

TEST(Abilities, DoTheSameAtEveryUse) {
    for (const std::string& path : Assets::PathsBelow("Skills")) {
        const Ref<BaseAbility> ability = Assets::Load(path).As<BaseAbility>();
        if (!ability || !path.ends_with("_Lv1")) continue;
        SCOPED_TRACE(path);
        ExpectEqualUses(ability);
    }
}

/// Returns an example for every kind of asset that actions refer to.
const std::vector<Ref<Asset>>& Samples() {
    static const std::vector<Ref<Asset>> samples = [] {
        const std::string hurt =
            R"({"$type": "CreateDamage", "damageType": "Pure", "PercentBasedOnCasterAttribute": 50})";
        const std::string around = R"({"$type": "AOETerm", "Range": 2, "relationShip": "Enemies"})";
        std::vector<Ref<Asset>> written;
        for (const std::string& json :
             {hurt, around, std::string(R"({"$type": "FindPositionToMove", "Range": 1})"),
              std::string(R"({"$type": "DoCreateDamage", "flatDamage": 30, "Duration": 1, "Interval": 0.4})"),
              R"({"$type": "Ability", "ActionsController": [{"targetFinder": )" + around +
                  R"(, "Actions": [)" + hurt + "]}]}"})
            written.push_back(Assets::Load(WriteAsset(json)));
        return written;
    }();
    return samples;
}

void Fill(const Description& type, void* object);

/// Gives an action something to do where its class leaves it to the designer.
void Fill(const Type& type, void* value) {
    switch (type.kind) {
        case Kind::Float:
            if (Load<float>(value) == 0) Store(value, 1.0f);
            return;
        case Kind::Int32:
        case Kind::Enum:
            if (type.size == sizeof(int) && Load<int>(value) == 0) Store(value, 1);
            return;
        case Kind::Record:
            return Fill(type.description(), value);
        case Kind::List:
            if (type.container->size(value) == 0 && type.container->resize(value, 1))
                Fill(*type.element, type.container->at(value, 0));
            return;
        case Kind::Ref:
            for (const Ref<Asset>& asset : Samples())
                if (type.reference->set(value, asset.Get())) return;
            type.reference->set(value, nullptr);
            return;
        default:
            return;
    }
}

void Fill(const Description& type, void* object) {
    for (const Field& field : type.Fields())
        if (field.name == "PropertiesName")
            *static_cast<std::string*>(field.In(object)) =
                type.Name() == "HarCCAttribute" ? "Stun" : "ModifyAttackDamage";
        else
            Fill(*field.type, field.In(object));
}

TEST(Actions, DoTheSameAtEveryUse) {
    for (const Description* kind : Description::All()) {
        if (!kind->IsAsset() || kind->IsAbstract()) continue;
        const std::unique_ptr<Object> example(kind->AsObject(kind->Create()));
        if (!dynamic_cast<Action*>(example.get())) continue;
        const bool lasts = dynamic_cast<ActionOverTime*>(example.get());
        SCOPED_TRACE(kind->Name());
        const Ref<AbilityOverTime> ability = Written<AbilityOverTime>(
            R"({"$type": "AbilityOverTime", ")" +
            std::string(lasts ? "ActionsOverTimeController" : "ActionsController") +
            R"(": [{"interval": 0.5, "targetFinder": {"$type": "AOETerm", "Range": 2, "relationShip": "Enemies"},
                "Actions": [{"$type": ")" +
            std::string(kind->Name()) + "\"}]}]}");
        Ref<Action> made;
        if (lasts) {
            made = ability->ActionsOverTimeController[0]->Actions[0];
        } else {
            ability->ActionsController[0]->TotalTime = 1;
            made = ability->ActionsController[0]->Actions[0];
        }
        Fill(*kind, dynamic_cast<void*>(made.Get()));
        ExpectEqualUses(ability);
    }
}

}  // namespace
}  // namespace talvenor
