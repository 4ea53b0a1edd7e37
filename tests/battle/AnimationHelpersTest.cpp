#include "battle/presentation/AnimationHelpers.h"
#include "engine/scene/SceneObject.h"
#include "support/EngineTest.h"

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

}  // namespace
}  // namespace talvenor
