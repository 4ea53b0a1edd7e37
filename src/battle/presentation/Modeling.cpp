#include "battle/presentation/Modeling.h"

#include "battle/board/BoardGeometryHexagon.h"
#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/presentation/IntoVictory.h"
#include "battle/presentation/ProfileDummyHero.h"
#include "engine/draw/FlatFigure.h"
#include "engine/scene/Animator.h"
#include "engine/scene/SceneObject.h"
#include "foundation/GameLayer.h"
#include "foundation/GameTag.h"
#include "platform/PlatformUtils.h"

namespace talvenor {
namespace {

/// Returns the animation states that every model has, until models bring their own.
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

Ref<SceneObject> Modeling::LoadPrefab(std::string_view path, std::string_view tag) {
    Ref<SceneObject> unit = SceneObject::Create(path);
    unit->tag = tag;
    unit->transform.SetRotation(BoardGeometryHexagon::FacingOf(tag == GameTag::Player));
    LoadModel(path, unit);
    unit->SetLayerOfAll(GameLayer::Character);
    return unit;
}

Ref<SceneObject> Modeling::LoadModel(std::string_view name, const Ref<SceneObject>& parent) {
    Ref<SceneObject> model = SceneObject::Create("Model", parent);
    SceneObject::Create("spine", model)->transform.SetLocalPosition({0, 1, 0});
    model->Add<ProfileDummyHero>();
    if (!PlatformUtils::IsHeadless()) {
        SceneObject::Create("overhead", model)->transform.SetLocalPosition({0, 1.7f, 0});
        model->Add<Animator>([](Animator& animator) { animator.controller = UnitStates(); });
        model->Add<IntoVictory>([](IntoVictory& victory) {
            victory._EffectVictory.VfxName = "VictoryStars";
            victory._EffectVictory.Duration = 9999;       // until the hero stops
            victory._EffectVictory.RigName = "overhead";  // leaves the face free
        });
        model->Add<FlatFigure>([&](FlatFigure& figure) {
            figure.title = name;
            figure.height = kHeight;
        });
    }
    model->Add<ChessPrefabTransformInformation>();  // has to come after the renderers, which it looks for
    model->Add<CharacterAnimatorController>();
    return model;
}

namespace {

/// Finds models such as "Characters/Vega/Vega", for units with a look of their own.
Ref<SceneObject> FindModel(std::string_view path) {
    const std::string name(path.substr(path.rfind('/') + 1));
    if (path != "Characters/" + name + "/" + name || !Resources::Load<TextAsset>("Figures/" + name))
        return nullptr;
    static auto& models = *new Map<std::string, Ref<SceneObject>>(kEmpty);
    Ref<SceneObject>& model = models[name];
    if (!model) {
        model = Modeling::LoadModel(name, SceneObject::CreateTemplate("Characters"));
        model->name = name;
    }
    return model;
}
const bool isListening = (Templates::OnRequested().Add<&FindModel>(), true);

}  // namespace

}  // namespace talvenor
