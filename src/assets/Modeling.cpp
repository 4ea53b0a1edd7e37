#include "assets/Modeling.h"

#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/presentation/AnimationHelpers.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/ProfileDummyHero.h"
#include "engine/draw/FlatFigure.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "platform/PlatformUtils.h"

namespace talvenor {
namespace {

/// The states that every model has, until models bring their own.
const Ref<AnimatorController>& UnitStates() {
    static AnimatorController controller;
    if (controller.states.empty()) {
        auto state = [](const char* name, float length, bool isLooping = false, const char* speed = "") {
            controller.states.push_back({.name = name,
                                         .clip = {.name = name, .length = length, .isLooping = isLooping},
                                         .speed = speed});
        };
        state("Idle", 1, true);
        state("Move", 0.6f, true, "MoveSpeed");
        state("Attack", 1, true, "AttackSpeed");
        state("Cast", 1, true, "CastSpeed");
        state("Perform", 0.6f);
        state("ChannelingPerform", 0.6f, true);
        state("PerformEnd", 0.3f);
        state("Stun", 1, true);
        state("Victory", 1, true);
        state("Dead", 0.7f, false, "DeadSpeed");
        auto way = [](const char* from, const char* to, const char* parameter, AnimatorTest test) {
            controller.transitions.push_back(
                {.from = from, .to = to, .conditions = {{.parameter = parameter, .test = test}}});
        };
        way("", "Move", "StartMove", AnimatorTest::True);
        controller.transitions.back().conditions.push_back(
            {.parameter = "IsDead", .test = AnimatorTest::False});
        way("", "Dead", "StartDie", AnimatorTest::True);
        way("Move", "Idle", "IsMoving", AnimatorTest::False);
        way("Attack", "Idle", "IsAttacking", AnimatorTest::False);
        way("Stun", "Idle", "IsStun", AnimatorTest::False);
        way("ChannelingPerform", "Idle", "IsPerformingSkill", AnimatorTest::False);
        way("Perform", "Idle", "IsPerformingSkill", AnimatorTest::False);
        controller.transitions.push_back({.from = "PerformEnd", .to = "Idle", .atEnd = true});
    }
    static const Ref<AnimatorController> shared = &controller;
    return shared;
}

}  // namespace

Ref<SceneObject> Modeling::LoadPrefab(std::string_view path, Quaternion rotation, std::string_view tag) {
    Ref<SceneObject> unit = SceneObject::Create(path);
    unit->tag = tag;
    unit->transform.SetRotation(rotation);

    Ref<SceneObject> model = SceneObject::Create("Model", unit);
    SceneObject::Create("spine", model)->transform.SetLocalPosition({0, 1, 0});
    model->Add<ProfileDummyHero>();
    if (!PlatformUtils::IsHeadless()) {
        model->Add<Animator>([](Animator& animator) { animator.controller = UnitStates(); });
        model->Add<IntoVictory>([](IntoVictory& victory) {
            victory._EffectVictory.VfxName = "VictoryStars";
            victory._EffectVictory.Duration = 9;
        });
        model->Add<FlatFigure>([&](FlatFigure& figure) {
            figure.title = path;
            figure.height = 1.25f;
        });
    }
    model->Add<ChessPrefabTransformInformation>();  // looks for what is drawn, to change its materials
    model->Add<CharacterAnimatorController>();
    return unit;
}

}  // namespace talvenor
