#include "battle/presentation/CharacterAnimatorController.h"
#include "battle/units/BaseController.h"
#include "engine/scene/SceneObject.h"
#include "spare/AnimationHelpers.h"
#include "support/EngineTest.h"
#include "support/TriedAbility.h"

namespace talvenor {
namespace {

struct AnimationHelpers : EngineTest {
    AnimatorController controller;
    Ref<SceneObject> model = SceneObject::Create("Model");

    AnimationHelpers() {
        controller.states = {{.name = "Idle", .clip = {.name = "Rest", .length = 1}}, {.name = "Cast"}};
    }
    Animator& Animated() {
        return model->Add<Animator>([&](Animator& animator) { animator.controller = &controller; });
    }
};

TEST_F(AnimationHelpers, AStateThatIsLeftSwitchesItsParameterOff) {
    Animator& animator = Animated();
    model->Add<AnimatorResetBoolAtEnd>([](AnimatorResetBoolAtEnd& reset) {
        reset.state = "Cast";
        reset.booleanVariableName = "IsCasting";
    });
    animator.SetBool("IsCasting", true);
    animator.Play("Cast");
    EXPECT_TRUE(animator.GetBool("IsCasting"));
    animator.Play("Idle");
    EXPECT_FALSE(animator.GetBool("IsCasting"));
}

TEST_F(AnimationHelpers, OtherClipsAreOneModelsOwn) {
    Animator& animator = Animated();
    model->Add<CAnimationClipOverrides>([](CAnimationClipOverrides& overrides) {
        overrides.clipOverrides = {{"Rest", {.name = "Sleep", .length = 5}}};
    });
    Loop::Run(0.1);
    animator.Play("Idle");
    EXPECT_EQ(animator.Length(), 5);
    EXPECT_EQ(controller.Find("Idle")->clip.length, 1);
}

TEST(ChangeAnimatorContorller, LastsAsLongAsItsSkill) {
    Battle battle({Dummy().At(2, 2)}, {Dummy().At(2, 3)});
    AnimatorController own;
    Animator& animator = battle.Enemy()->Owner().Add<Animator>();
    battle.Enemy()->Controller().CharAnimator()->targetAnimator = &animator;
    animator.controller = &own;
    const TriedAbility hurry(
        battle.Mine(), kNearestEnemy,
        R"({"$type": "ChangeAnimatorContorller", "Animator": {"$ref": "Animators/Hurried"}})", 1);
    for (int use = 0; use < 2; ++use) {
        hurry.Use();
        battle.Run(0.5f);
        EXPECT_NE(animator.controller, Ref(&own));
        battle.Run(0.6f);
        EXPECT_EQ(animator.controller, Ref(&own));
    }
}

}  // namespace
}  // namespace talvenor
